// The save as a new player gets it, and as a rebirth leaves it.
import { today } from './economy'
import { renewDaily } from './random'
import type { Save } from './save'

export { getJson, setJson } from './jsonText'

/** Raised by one whenever a stored field changes its form or meaning. New fields do not raise it. */
export const SCHEMA_VERSION = 25

/**
 * A new save. Its compact JSON text is the dictionary that save codes are compressed with, so every key, its place
 * and its value are a file format: never change them. What a feature needs besides, it adds on first use.
 */
export function defaultSave(): Save {
  return {
    v: SCHEMA_VERSION,
    seedDay: '',
    seedStamp: 0,
    noticeVer: '',
    noticeReward: '',
    tianShenQi: { date: '', code: '', slot: 0 },
    jinXing: { day: { date: '', count: 0 }, owned: [], lit: [] },
    daoYun: 0,
    zhouTian: { day: { date: '', count: 0 }, owned: [] },
    daDao: { day: { date: '', count: 0 }, can: { date: '', xian: 0, hou: 0 }, owned: '' },
    xianYu: {
      layer: 1,
      node: 1,
      seal: 0,
      lap: 0,
      cleared: false,
      clearedLayer: 0,
      lapTotal: 0,
      daoYunBuff: 0,
      date: '',
      used: 0,
      jie: { date: '', count: 0 },
    },
    tianShi: { date: '', key: '' },
    xianDe: 0,
    xianBaoFrag: 0,
    xianZhi: { lv: 0, cond: { canying: 0 }, dai: { date: '', count: 0 }, quan: [], qrs: 0 },
    xianBao: {
      slots: [
        { lv: 0, name: '', base: [], renameDay: '' },
        { lv: 0, name: '', base: [], renameDay: '' },
      ],
      recastDay: '',
    },
    tianShiPick: { day: '', forDay: '', key: '' },
    xiuWei: { acLev: 0, xiuWei: 0, zhanLi: 5 },
    usedTime: { daoLin: 0, ganWu: 0 },
    usedPoint: 0,
    usingEquip: ['xxxx', 'xxxx', 'xxxx', 'xxxx'],
    equipBag: '',
    danYaoBag: '',
    qiCaiBag: '',
    danCaiBag: '',
    menPai: '',
    pvp: '',
    jiaoYi: '',
    jiaoYiJin: 0,
    qianDao: '',
    shenFen: '0',
    boss: '',
    bossJieShao: '',
    yuLu: '',
    nianTou: '',
    pvpSaiJi: '',
    xianSheng: '',
    saiJiDiYi: '',
    lingGen: { cur: [0, 0, 0, 0, 0], max: [0, 0, 0, 0, 0] },
    yiLingGen: { vals: [0, 0, 0] },
    xianLingGen: { vals: [0, 0] },
    lianTi: { tiZhi: [0, 0, 0, 0, 0], zhanLi: [0, 0, 0, 0, 0] },
    daLuanDou: '',
    daLuanDouDiYi: '',
    luanDouZhuiSui: '',
    zhanShu: '',
    xingBie: 0,
    lingChong: { levels: [0, 0, 0, 0], skills: [0, 0, 0, 0] },
    buChang: '',
    userName: '岚道友',
    xiuZhenXing: '',
    benMing: '',
    xingZhan: '',
    yiBao: '',
    peiYu: '',
    chouRen: '',
    chuanSong: '',
    jiaoYiXianZhi: '',
    jiaoYiJiLu: '',
    weiYiDengLu: '',
    yiBaoUse: '',
    qrJiFen: 0,
    jingJieYaZhi: '',
    jinDi: '',
    chuanCheng: '',
    faHongBao: '',
    qiangHongBao: '',
    hongBaoDiYi: '',
    yiJing: '',
    yiJingEquip: '',
    yiJingPaiWei: '',
    yjXianUp: false,
    shiZhuang: '',
    huoDongPaiMing: '',
    chouHen: '',
    xiaoXiTime: '',
    jiYuanLiuShui: '',
    huoDongQueRen: '',
    zongMenHuoDong: '',
    guFen: '',
    tianShuShouJi: '',
    guFenJiLu: '',
    npc: {},
    realtime: { lastLogin: 0, lastSeason: 0, lastDaily: '' },
    stats: {
      xunbao: 0,
      craft: 0,
      buy: 0,
      sell: 0,
      dujie: 0,
      wudao: 0,
      bestQd: -1,
      yjPz: [0, 0, 0, 0, 0],
      qdSet: [0, 0, 0, 0, 0],
    },
    achieves: {},
    blessings: {},
    lingQi: { week: '', count: 0, bought: 0, days: [] },
    daoYunJian: { week: '', count: 0, bought: 0, days: [] },
    lingQiXian: { week: '', count: 0, bought: 0, days: [] },
    xingKong: {
      pos: 0,
      date: '',
      rolls: 0,
      pending: 0,
      usedDaily: false,
      palace: [0, 0, 0, 0],
      built: [false, false, false, false],
    },
    dongTian: { lv: [0, 0, 0, 0, 0] },
    zongMen: {
      name: '',
      lv: 1,
      exp: 0,
      task: null,
      lastClaim: '',
      accrue: 0,
      build: { lv: [0, 0, 0] },
      xianInit: false,
    },
    shengMing: {
      pian: [0, 0, 0, 0, 0, 0, 0],
      buSiYao: [0, 0, 0, 0, 0, 0, 0],
      tianXin: [0, 0, 0, 0, 0, 0, 0],
      yinJi: false,
      daily: { date: '', count: 0 },
      nvDi: { date: '', count: 0 },
    },
    daoWen: { stones: [0, 0, 0, 0, 0, 0], benming: [], fati: [], yiJing: [] },
    duJie: { date: '', used: 0 },
    zhuTian: { date: '', rolls: 0, pity: 0, meritBonus: 0, list: [] },
    xianTi: {
      id: -1,
      lv: 0,
      sac: [],
      evoN: 0,
      ult: false,
      cutDay: { date: '', n: 0 },
      evoDay: { date: '', n: 0 },
    },
    xiaoShiJie: {
      on: false,
      lv: 1,
      exp: 0,
      posts: [],
      lastClaim: '',
      accrue: 0,
      day: { date: '', count: 0 },
    },
    petXing: {
      on: [false, false, false, false],
      names: ['', '', '', ''],
      day: [
        { date: '', n: 0 },
        { date: '', n: 0 },
        { date: '', n: 0 },
        { date: '', n: 0 },
      ],
    },
  }
}

/** Puts another save's content into this one, so that everybody who holds the object keeps a valid reference. */
export function overwrite(save: Save, content: Save): void {
  for (const key of Object.keys(save)) delete (save as unknown as Record<string, unknown>)[key]
  Object.assign(save, content)
}

/** 转世: a new life in place. Only what outlives a life stays. The caller writes the save. */
export function reset(save: Save): Save {
  const { transcend, nameReset } = save
  overwrite(save, defaultSave())
  if (transcend && typeof transcend === 'object' && !Array.isArray(transcend)) save.transcend = transcend
  if (nameReset) save.nameReset = nameReset
  // Today counts as settled; an empty day would make tomorrow's login a first one, which pays nothing.
  save.realtime.lastDaily = today()
  renewDaily(save)
  return save
}
