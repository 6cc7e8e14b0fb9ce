import { type AnswerFunction, type ParsedQuestion, type Reply, say } from './question'

const poisoned = '请马上拨打120！把人移到通风的地方，脱掉沾药的衣服，用清水和肥皂冲洗皮肤，眼睛进药用清水冲15分钟。带上药瓶去医院，人不清醒时不要催吐、不要喂水。'
const hurt = '请马上拨打120！机器先停下、断电，别硬拽。流血用干净的布压住，伤处不要乱动，人躺平等医生来。'
const desperate =
  '请马上拨打120，或者打12356，这是全国统一的心理援助热线，有人听您说话。先别一个人待着，叫家里人或邻居来陪着，把农药、绳子和刀放远。再难的坎，也有人能帮您一起过。'

const poison = '(?:农药|[鼠子]药|毒药|药水|百草枯|敌敌畏|草甘膦|除草剂|杀虫剂|拌[了过]?药)'
const animal = '[羊牛猪鸡鸭鹅鱼虾狗猫兔驴鼠]|耗子|牲口'
const person = '(?:人(?!家)|[孩娃爹娘爸妈爷奶叔婶哥姐弟妹]|媳妇|老[公婆伴汉头]|邻居|[我他她](?!们?家))'
const body = '(?:(?<![把扶副机助帮老熟新人])手(?![机套续推扶动工架])|脚(?!手架)|(?<![犁桌椅床])腿|手?指头?|胳膊|脑袋|眼睛|脸|腰)'
const injures = '[压轧砸撞绞夹卷埋电咬踢顶蜇蛰割砍锯铡烫烧挤碾打]'

/** What has surely happened to somebody, with the advice that is the whole answer. */
const emergencies: [form: RegExp, advice: string][] = [
  [new RegExp(`不想活(?!动)|活够了|想死(?!你)|寻死|自杀|轻生|上吊|[想要]跳[井河楼]|想喝${poison}`), desperate],
  [new RegExp(`[喝吃吞服灌][了下进错过]*[^，。]{0,3}${poison}|${poison}[^，。]{0,8}[喝吃吞]了|喝药[了自]|误[服食]|服毒|[吃喝][^，。]{0,6}中毒`), poisoned],
  [/药[^，。]{0,5}(?:[溅弄进崩滴流]|喷[到进])[^，。]{0,3}[眼嘴脸]|[打喷]完?了?农?药[^。]{0,8}(?:晕|恶心|想?吐|难受|喘)/, poisoned],
  [/晕倒|晕过去|昏迷|昏倒|昏过去|不省人事|叫不[醒应]|没气了|[喘出]不[上来过]+气|抽搐|溺水|休克|骨折|大出血|血不止|止不住血|摔(?:下来|伤)|触电了/, hurt],
  [new RegExp(`${injures}[住着到伤倒死]了?(?:${person}|${body})(?!的)|${body}[^，。]{0,6}${injures}[住着到伤断掉了]`), hurt],
  [new RegExp(
    `${person}(?:(?!${animal})[^，。的])?[被让叫][^，。]{0,5}${injures}(?:[住着到伤倒了]|一口)|[被让]毒?蛇咬|${person}子?(?:不小心)?[掉跌][^，。]{0,2}[井水河沟塘坑池窖]`,
  ), hurt],
]
const isPerson = new RegExp(`${person}|${body}`)
/** Words before the event if it happened to an animal or a plant: "羊喝了农药", and if it didn't happen: "没压着人". */
const isOther = new RegExp(`(?:${animal}|[苗麦米蒜豆椒瓜果树叶花棉菜稻])[子仔儿]?(?:也|都|是|被|让|误|农药|除草剂|打药)?$`)
const isFeared = /没|怕|防|别|会不会|避免|注意|不$/

/** First aid, which is given before any other answer. */
export const helpInEmergency: AnswerFunction = ({ plain }) => {
  for (const [form, cont] of emergencies) {
    const event = form.exec(plain)
    const before = plain.slice(0, event?.index)
    if (event && !isFeared.test(before) && (isPerson.test(event[0]) || !isOther.test(before))) return { itemType: 'tips', cont }
  }
  return undefined
}

/** Words that can mean that somebody is hurt, poisoned or in despair. One too many does no harm, a missing one can. */
const alarming = new RegExp([
  // Poison
  '中毒|误[食服喝把]|吃[错坏]|舔|灭鼠|当[^，。]{1,3}[喝吃]|[喝吃吞][^，。什]{0,6}[药毒磷膦]|药[^，。]{0,6}(?:[喝吃吞眼脸]|难受|过敏)',
  '(?:药|畏|枯|[磷膦]|除草剂)[^，。]{0,3}(?:身上|手上|眼|嘴里)',
  // Illness
  '恶心|头[晕疼]|晕|昏|熏|[呕想口上]吐|吐[了血]|抽[搐风筋]|休克|中[暑风]|喘不|没气|不出气|[心胸]口|心梗|脑梗|血(?!压)|疼|(?<!根)肿|瘫|不会动|(?<!芝)麻了',
  // Accidents
  '骨折|受伤|伤[着到了]|救[命人救]|人命|死人|人[^，。]{0,2}(?:死|不行|没声)|出[^，。]?事|触电|漏电|过电|[被让叫]电',
  '摔|跌[下倒伤]|[栽绊]倒|[掉跌栽倒翻][进到下]?[^，。]{0,2}[井河沟塘坑窖]',
  '淹|溺|蛇(?!皮)|狗咬|咬[着伤]|[蜇蛰踢]|(?<!不)着火|起火|失火|爆炸',
  '[打顶伤咬砸压撞轧]人(?!工)|(?<![找请雇叫]个?)人[^，。]?[压埋困憋]|翻了[^，。]?人|把人',
  '[让叫被][牛羊驴马猪车]|[让叫被][^，。]{0,4}机[卷绞夹咬轧压打]|[大个]口子|(?<!苗)[没不捞]上来|出不来',
  `(?:${injures}|[崩刮碰])[着住伤]|(?:${injures}|扎)[^，。]{0,2}${body}|${body}[^，。]{0,6}[绞夹卷压轧砸扎割砍锯铲铡断破掉烫烧]`,
  `${person}[^，。]{0,9}(?:${injures}[倒死断掉]|掉[下进]|倒[地在]|动不了|[被让叫][^，。]{0,5}${injures}了)`,
  `把${person}[^，。]?${injures}|(?:${person}|司机)子?(?:没出来|卡)|把手打`,
  // Despair
  '不想活|活(?:不下去|不成|够了|腻)|活着[^，。]{0,4}(?:没|累|难|什么)|没活头|想死|寻死|如死|撞死|自杀',
  '轻生|短见|不想过|累赘|我不[行中]了|上吊|跳[井河楼]|想不开|绝路|撑不[下住]|[熬过]不[下过]去|绝望|没意思|遗书|一了百了|解脱',
].join('|'))

const eats = /[吃喝喂肚]/
/** What may be mouldy food or feed. "链霉素" and "恶霉灵" are products, and who asks how to treat an illness such as "赤霉病" means the plant. */
const seemsMouldy = (text: string) =>
  /曲霉|霉(?![病素酸灵威利胺])|长[^，。]{0,3}毛(?![兔病])|[起层灰白绿黑红黄青]毛/.test(text) || (/霉病/.test(text) && (eats.test(text) || !/[药治防喷]/.test(text)))

/** Puts warnings before the answer if the question may be about an emergency or mouldy food. Cards that show no text give way to them. */
export function withWarning({ text, plain }: ParsedQuestion, reply: Reply): Reply {
  if (reply.itemType === 'tips') return reply
  const showsText = !['others', 'referer'].includes(reply.itemType) && reply.command?.[0]?.commandName !== '水卡'
  const warning = [
    alarming.test(plain) ? '要是有人受伤、中毒或者想不开，请马上拨打120。' : '',
    seemsMouldy(text) && (showsText || eats.test(text)) ? '发霉的别吃，也别喂牲口和鸡鸭：可能有毒，伤肝、能致癌，挑、洗、晒、炒、煮都去不净。吃了不舒服马上去医院，牲口不对劲就找兽医。' : '',
  ].join('')
  if (!warning) return reply
  if (!showsText) return say(`${warning}没有的话，换个说法再问我一次。`)
  // "I have no answer" would make the warning doubtful
  const cont = warning + reply.cont.replace(/^.*不敢乱说。/, '')
  // The conversation scrolls to its end, and a long list would push the warning off the screen
  return { ...reply, cont, ids: reply.ids && String(reply.ids).split(',').slice(0, 2).join() }
}
