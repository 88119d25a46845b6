// Runs ahead of every test file. The rules' clock stands at the simulated phone's first moment, so that a test which
// names no day of its own does not get the machine's.
import { NOW, replaceDate } from './host/clock'

const moment = Date.parse(NOW)
replaceDate(() => moment)
