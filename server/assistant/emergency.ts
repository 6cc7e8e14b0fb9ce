import type { AnswerFunction } from './question'

const poisoned = '请马上拨打120！把人移到通风的地方，脱掉沾药的衣服，用清水和肥皂冲洗皮肤，眼睛进药用清水冲15分钟。带上药瓶去医院，人不清醒时不要催吐、不要喂水。'
const hurt = '请马上拨打120！机器先停下、断电，别硬拽。流血用干净的布压住，伤处不要乱动，人躺平等医生来。'

const strongPoison = '(?:农药|鼠药|百草枯|敌敌畏|草甘膦|除草剂|杀虫剂|洗衣液|消毒液|甲醇|汽油|柴油)'
const poison = `(?:${strongPoison}|药(?!片|店)|[磷膦])`
/** Parts of the body, but not "把手", "手机" or "手工". */
const body = '(?:(?<![把扶副])手(?![机套续推扶动工架])|脚(?!手架)|(?<![犁桌椅床])腿|胳膊|脑袋|(?<![地车机水龙木喷犁锄镐])头(?=[^，。]{0,4}[破血])|眼睛|脸|腰)'
const harm = '(?:[割砍锯切铡扎砸绞卷轧压夹烫烧撞踢顶磕摔咬蜇崴](?:[了着到破断伤掉住进])|断了|[流出是]血|受伤)'

/** Things that happen to people, with the advice that comes before any other answer. */
const emergencies: [form: RegExp, advice: string][] = [
  // Somebody has swallowed something: "喝药了", "把百草枯当水喝了", "误食老鼠药"
  [new RegExp(`误[服食喝饮吃吞]|吞了|服毒|[喝吞咽灌][^，。的什么啥中]{0,5}${poison}|把[^，。]{0,3}${poison}[^，。]{0,3}[喝吃吞]了|${strongPoison}[^，。的]{0,4}[喝吃吞]了`), poisoned],
  [/吃[^，。有的什么啥]{0,3}(?:老鼠药|耗子药|农药|拌药|毒|百草枯|敌敌畏)|吃错[^，。]{0,2}药|中毒/, poisoned],
  [/药[^，。]{0,5}[溅弄进崩喷滴流沾洒][^，。]{0,3}(?:眼|嘴|脸|皮肤|身上)|[眼嘴][^，。]{0,3}[进溅沾][^，。]{0,3}药|[打喷]完?了?农?药[^。]{0,8}(?:晕|头疼|恶心|吐|难受|起泡|过敏|不舒服)|(?:头晕|恶心|想吐)[^。]{0,6}[打喷][^，。]{0,3}药/, poisoned],
  [/晕倒|晕过去|昏迷|昏倒|昏过去|不省人事|叫不醒|中风|没气了|[喘出]不[上来过]+气|抽搐|溺水|休克|上吊|自杀/, hurt],
  [new RegExp(`${body}[^，。]{0,6}${harm}|${harm}[^，。]{0,2}${body}`), hurt],
  [/[被让][^，。虫蚊雹]{0,5}[咬蜇蛰砸轧压撞踢顶](?:[伤倒着]|人|了|一口)|[轧压砸撞伤踢顶][着到了]?人|被电[了着到打倒]|触电(?!保护)/, hurt],
  [/骨折|大出血|血不止|止不住血|摔伤|受伤|树[^，。]{0,2}摔下|(?:[房车]|梯子|架子)[^，。]{0,2}[摔掉][下了]/, hurt],
  [/(?:人|孩子?|娃|[爹娘爸妈爷奶])[^，。]{0,4}[掉落栽][^，。]{0,3}[井水河沟塘坑池]/, hurt],
]
const bodyForm = new RegExp(body)

/** Words right before the event if it happened to an animal, or to a plant, which has no body: "羊喝了农药", "玉米除草剂中毒". */
const [isAnimal, isPlant] = ['[羊牛猪鸡鸭鹅鱼虾狗猫兔驴]|老鼠|耗子', '[苗麦米蒜豆椒瓜果树叶花棉菜]'].map(kinds =>
  new RegExp(`(?:${kinds})[子仔儿]?(?:也|都|是|被|不|误|农药|除草剂|打药)?$`))
const isPerson = /[人孩娃爹娘爸妈爷奶叔婶哥姐弟妹他她吃喝]|媳妇|老[公婆伴汉]|邻居|[我俺](?!们?家)/

/** First aid for people who have swallowed poison or are hurt. */
export const helpInEmergency: AnswerFunction = ({ text }) => {
  const [form, cont] = emergencies.find(([form]) => form.test(text)) ?? []
  if (!form || !cont) return undefined
  const [before, event] = [text.slice(0, text.search(form)), form.exec(text)![0]]
  const isOther = isAnimal!.test(before) || isPlant!.test(before) && !bodyForm.test(event)
  return isOther && !isPerson.test(before) && !event.endsWith('人') ? undefined : { itemType: 'tips', cont }
}
