// The five layers, their nodes, and how likely each destination is offered there.

export const OUT_NAME = { yu: '遇仙', dong: '洞府', jie: '劫余', bei: '仙碑', shi: '仙市', mai: '仙脉' }

/** 去向 */
export type Destination = keyof typeof OUT_NAME

/** The destinations that are drawn, in the order in which they enter the draw. */
export const OUT_ALL: readonly Destination[] = ['yu', 'dong', 'jie', 'bei', 'shi']

/** What sets a layer apart: nothing, a fair, tribulations on the way, mirror images as foes, a trial at the gate. */
export type Mechanic = '' | 'shi' | 'threat' | 'mirror' | 'trial'

/**
 * One stop on the way through a layer. The record stores a node as a number from 1, so node 1 is
 * nodes[0]; reordering the stops moves a player in mid-lap to another one.
 */
interface RouteNode {
  name: string
  /**
   * Only the ratios count, because `choicesOf` scales jie by the day's timing and draws without
   * putting back: at 落霞津, with jie unscaled, dong has 20 of the 50 left once yu is drawn. A
   * destination left out counts as 0 and is not offered. A weight for mai would have no effect,
   * since mai is appended after the draw.
   */
  w: Partial<Record<Destination, number>> // weights, 100 in all
}

export interface Layer {
  name: string
  /**
   * 'mirror' changes the foe and the payout of a won duel, 'threat' adds a loss of dao age at set
   * nodes, and 'trial' puts a fight before the gate. The fair needs a weight for shi in the nodes
   * to be offered; this label alone does not bring it.
   */
  mechanic: Mechanic
  /**
   * The gate is found by position: a journey from node number nodes.length calls `openTianMen`,
   * whatever that node is named. In the 'threat' layer the stops 2, 4 and 6 of JIE_THREAT_NODES
   * must exist for all strikes to happen.
   */
  nodes: RouteNode[] // the last one is the gate
}

/** By layer - 1. */
export const LAYERS: readonly Layer[] = [
  {
    name: '青华天',
    mechanic: '',
    nodes: [
      { name: '落霞津', w: { yu: 50, dong: 20, jie: 10, bei: 20 } },
      { name: '云梦泽', w: { yu: 20, dong: 50, jie: 10, bei: 20 } },
      { name: '问道台', w: { yu: 50, dong: 10, jie: 20, bei: 20 } },
      { name: '太微垣', w: { yu: 30, dong: 30, jie: 20, bei: 20 } },
      { name: '星陨渊', w: { yu: 20, dong: 10, jie: 50, bei: 20 } },
      { name: '无相崖', w: { yu: 20, dong: 20, jie: 20, bei: 40 } },
      { name: '天门', w: { yu: 40, dong: 20, jie: 20, bei: 20 } },
    ],
  },
  {
    name: '紫极天',
    mechanic: 'shi',
    nodes: [
      { name: '玉阙关', w: { yu: 40, dong: 15, jie: 10, bei: 15, shi: 20 } },
      { name: '云锦市', w: { yu: 20, dong: 15, jie: 10, bei: 15, shi: 40 } },
      { name: '丹霞铺', w: { yu: 20, dong: 25, jie: 10, bei: 20, shi: 25 } },
      { name: '宝篆坊', w: { yu: 15, dong: 20, jie: 15, bei: 20, shi: 30 } },
      { name: '仙槎渡', w: { yu: 35, dong: 20, jie: 15, bei: 15, shi: 15 } },
      { name: '万珍台', w: { yu: 15, dong: 15, jie: 10, bei: 25, shi: 35 } },
      { name: '天门', w: { yu: 30, dong: 10, jie: 15, bei: 15, shi: 30 } },
    ],
  },
  {
    name: '玉虚天',
    mechanic: 'threat',
    nodes: [
      { name: '雷泽口', w: { yu: 30, dong: 15, jie: 35, bei: 20 } },
      { name: '玄霆渊', w: { yu: 20, dong: 15, jie: 45, bei: 20 } },
      { name: '劫云台', w: { yu: 25, dong: 10, jie: 40, bei: 25 } },
      { name: '紫电崖', w: { yu: 20, dong: 20, jie: 30, bei: 30 } },
      { name: '天刑坛', w: { yu: 15, dong: 15, jie: 50, bei: 20 } },
      { name: '涤尘涧', w: { yu: 35, dong: 25, jie: 20, bei: 20 } },
      { name: '天门', w: { yu: 30, dong: 20, jie: 30, bei: 20 } },
    ],
  },
  {
    name: '大赤天',
    mechanic: 'mirror',
    nodes: [
      { name: '照心桥', w: { yu: 45, dong: 15, jie: 20, bei: 20 } },
      { name: '镜月湖', w: { yu: 30, dong: 30, jie: 20, bei: 20 } },
      { name: '双影潭', w: { yu: 50, dong: 10, jie: 20, bei: 20 } },
      { name: '反照坛', w: { yu: 40, dong: 15, jie: 25, bei: 20 } },
      { name: '镜天廊', w: { yu: 35, dong: 20, jie: 15, bei: 30 } },
      { name: '虚我崖', w: { yu: 40, dong: 15, jie: 20, bei: 25 } },
      { name: '天门', w: { yu: 45, dong: 15, jie: 20, bei: 20 } },
    ],
  },
  {
    name: '混元天',
    mechanic: 'trial',
    nodes: [
      { name: '混元门', w: { yu: 45, dong: 15, jie: 20, bei: 20 } },
      { name: '太初阶', w: { yu: 35, dong: 20, jie: 25, bei: 20 } },
      { name: '无极台', w: { yu: 40, dong: 15, jie: 25, bei: 20 } },
      { name: '鸿蒙坛', w: { yu: 30, dong: 25, jie: 25, bei: 20 } },
      { name: '道源井', w: { yu: 35, dong: 20, jie: 20, bei: 25 } },
      { name: '守界关', w: { yu: 50, dong: 10, jie: 25, bei: 15 } },
      { name: '天门', w: { yu: 45, dong: 15, jie: 20, bei: 20 } },
    ],
  },
]

/**
 * Its length also serves as the number of layers, by which the screen knows that the last one has
 * no next seal count.
 */
export const LAYER_NAME = LAYERS.map(layer => layer.name)
export const NODES_OF = LAYERS.map(layer => layer.nodes)
