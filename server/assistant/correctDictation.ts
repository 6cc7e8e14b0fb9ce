import { pinyin } from 'pinyin-pro'
import { findKeywords } from './vocabulary'

/** Farming words that dictation often writes with other characters of the same sound. */
const words = [
  '机器 机手 收割机 收获机 旋耕机 播种机 拖拉机 无人机 打药机 插秧机 打捆机 挖掘机 还田机 微耕机 拖车 旋耕 旋地 犁地 耙地 飞防 灭茬 秸秆',
  '农资 农药 化肥 肥料 尿素 二铵 钾肥 复合肥 有机肥 水溶肥 叶面肥 种子 种苗 地膜 薄膜 棚膜 滴灌 滴灌带 除草剂 杀虫剂 杀菌剂 饲料 喷雾器 锄头 铁锹 镰刀 编织袋',
  '小麦 麦子 玉米 棒子 水稻 稻子 花生 大蒜 蒜薹 辣椒 棉花 苹果 大豆 黄豆 土豆 西瓜 白菜 红薯 地瓜 洋葱 大葱 生姜 山药 芝麻',
  '萝卜 番茄 黄瓜 茄子 豆角 韭菜 芹菜 葡萄 草莓 桃子 鸡蛋 猪肉 羊肉 牛肉',
  '农活 农人 工人 短工 零工 长工 小工 招工 招人 雇人 帮手 日结 工钱 工资 打药 施肥 浇地 浇水 剪枝 嫁接 授粉 套袋 育苗 插秧 薅草 锄草 掰玉米 摘棉花',
  '土地 耕地 荒地 租地 包地 地租 租金 果园 鱼塘 承包 流转 出租 转让',
  '价格 价钱 行情 收购 收购价 补贴 补助 政策 新闻 资讯 贷款 保险 天气 天气预报 下雨 下雪 刮风 降温 气温 霜冻 冰雹',
  '灌溉 机井 水井 水泵 开泵 关泵 扫码 二维码 水卡 水费 充值 余额 专家 兽医 品种 病虫害 蚜虫 红蜘蛛 锈病',
  '农友圈 朋友圈 发布 简历 订单 物流 快递 发货 退款 退货 密码 客服 投诉 地址 优惠券 积分 签到 收藏 实名认证 认证 银行卡 提现 账单',
].join(' ').split(' ')

/** The pinyin of each character, at the character's index. An emoji counts as two characters in JavaScript. */
const soundsOf = (text: string) => pinyin(text.replace(/[\u{10000}-\u{10ffff}]/gu, '  '), { toneType: 'none', type: 'array' })

/** Makes sounds equal that many speakers don't distinguish: zh and z, n and l, ing and in. */
const normalizeSound = (sound: string) => sound.replace(/^([zcs])h/, '$1').replace(/^n/, 'l').replace(/([aei]n)g$/, '$1')

const wordsBySound = new Map(words.map(word => [soundsOf(word).map(normalizeSound).join(' '), word]))
const longest = Math.max(...words.map(word => word.length))
const dictionary = new Intl.Segmenter('zh', { granularity: 'word' })

/** Whether `said` is probably a misheard `word`: some characters are right, or all sounds are and `said` has no keyword of its own. */
function isMisheard(said: string, word: string) {
  const others = findKeywords(said)
  return [...said].some((sign, at) => sign === word[at])
    ? others.every(one => one.word.length < 2 || word.includes(one.word) || !words.includes(one.word))
    : !others.length && soundsOf(said).join() === soundsOf(word).join()
}

/** Corrects farming words that dictation has written with wrong characters: "农要" becomes "农药". */
export function correctDictation(text: string): string {
  const sounds = soundsOf(text).map(normalizeSound)
  // Compare whole words only, so that "再|加|个人" isn't taken for "价格"
  const parts = [...dictionary.segment(text)]
  let corrected = ''
  for (let first = 0; first < parts.length;) {
    const { index, segment } = parts[first]!
    let [word, next] = [segment, first + 1]
    for (let last = Math.min(first + longest, parts.length); last > first; last--) {
      const said = text.slice(index, parts[last]?.index)
      const meant = wordsBySound.get(sounds.slice(index, index + said.length).join(' '))
      if (!meant || meant !== said && (last === first + 1 || !isMisheard(said, meant))) continue
      [word, next] = [meant, last]
      break
    }
    corrected += word
    first = next
  }
  return corrected
}
