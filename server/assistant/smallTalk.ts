import { cropIn } from '../reading/crops'
import { suggestLibrary } from './advice'
import { type ParsedQuestion, type Reply, say, type AnswerFunction } from './question'

const examples = '“明天天气怎么样”“大蒜多少钱一斤”“哪里有便宜的收割机”“小麦什么时候浇水”'

const greeting = `您好！想问点什么？比如${examples}。`

const replies: [RegExp, string][] = [
  [/你(是谁|叫什么)|介绍.{0,3}自己|^穗灵儿/, `我是穗灵儿，您的农业小助手。找农机、找人、查价格、看天气、问种地的事，都可以对我说，比如${examples}。`],
  [/(你|能|可以).{0,4}([做干]点?什么|会什么|帮我什么|懂什么)|怎么用|帮助|功能/, `我能帮您找农机、农资、农活和干活的人，也能答天气、价格和种地的事。试试${examples}。`],
  [/再找|换一批|还有(吗|没有|别的|其他)/, '点那条回答下面的“再次寻找”，我就给您换一批。'],
  [/谢|多亏|辛苦|麻烦你了/, '不客气，能帮上忙就好。地里还有什么事，随时叫我。'],
  [/再见|拜拜|回头见|晚安/, '再见，祝您地里好收成！'],
  [/真[棒好行中]|聪明|厉害|不错|好听|喜欢你/, '谢谢夸奖！地里有事随时叫我。'],
  [/笨|没用|答错|不对|听不懂|傻|怎么回事|没听懂|有毛病|听不清|没听清|太慢|不好用|再说一遍|什么都不会|瞎说|答非所问|什么玩意/,
    '对不起，没帮上您。换个说法再问我一次；长按我的回答可以点踩或举报，我们会改。'],
  [/笑话|段子|心情|逗我|无聊|唱|故事/, '我只会说笑话：玉米问小麦：“你怎么总低着头？”小麦说：“肚子里有货，抬不起来呀。”'],
  [/几点了?|现在时间|星期几|几号|礼拜几/, '看看手机最上面一行，那里的时间最准。'],
  [/你好|您好|在吗|在不在|在不|[早上下晚]上?午?好|[年节]好|问你个事|^早|^喂|哈喽|嗨|^hi|^hello/i, greeting],
  [/^(嗯|哦|噢|啊|中|行|好|对|是|可以|得劲|知道|明白|晓得|没事|不用|算了|不[中要行]|没听|忙你|哈哈|呵呵|嘿|ok)/i, '好的，不客气。地里有事随时叫我。'],
  [/你|会说|^我[叫姓]|试试|说话|听懂|吃了[吗没]|累|困|烦|高兴|开心|难过/, '我是穗灵儿，是手机里的小助手，不是真人。家常话我会的不多，种地的事尽管问。'],
]

export const answerSmallTalk: AnswerFunction = ({ plain }) => {
  const line = replies.find(([form]) => form.test(plain))?.[1]
  return line === undefined ? undefined : say(line)
}

/** The reply if no answer matches: it admits that and suggests what to ask. */
export function giveUp(question: ParsedQuestion): Reply {
  const { text, plain } = question
  if (!/[\p{L}\p{N}]/u.test(text)) return say(`我没听清您想问什么。可以这样问：${examples}。`)
  const word = cropIn(plain)
  if (word && text.length <= word.length + 2) return say(`想知道${word}的什么？比如“${word}多少钱一斤”“哪里有卖${word}的”。`)
  if (word) return suggestLibrary(question)
  return say(plain.length < 5 ? greeting : `这个问题我还答不上来，不敢乱说。种地、农机、农资、价格和天气的事可以问我，比如${examples}。`)
}
