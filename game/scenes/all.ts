// Every screen registers itself when its module loads.
import './about'
import './index'
import './ledger'
import './treasure'
