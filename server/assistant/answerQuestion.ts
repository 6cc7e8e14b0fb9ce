/*
 * Turns the text of a question into exactly one reply. The text is cleaned, corrected and searched
 * for keywords, and the result goes to one answer function after another until one returns a
 * reply; a function that has nothing to say returns undefined and so passes the question on. First
 * aid, the fixed chip questions and demands for workers are tried before the table, whose matching
 * rows follow in order of their score, and then small talk. If all of them pass, giveUp supplies
 * the reply. Whichever reply is chosen, withWarning sees it last.
 */
import { inPlainWords } from '../reading/plainWords'
import { advise, suggestLibrary } from './advice'
import { answerChip } from './chips'
import { answerSpokenDemand } from './demand'
import { correctDictation } from './correctDictation'
import { helpInEmergency, withWarning } from './emergency'
import { findMachine, findSupply, findWork, findWorkers } from './finding'
import { findLand, offerLand, showOwnLand } from './land'
import { findMachineWork } from './machineWork'
import { findHires, findJobs, findPurchases, showOrders, showOwnMachines, showOwnWorks, showPage, showRefunds } from './ownRecords'
import { findExperts, postToCircle, showCircle } from './expertsAndPosts'
import { tellPrices } from './prices'
import { publishAnything, publishMachine, publishMachineWork, publishResume, publishWork, sellGoods } from './publishing'
import type { ParsedQuestion, Question, Reply, AnswerFunction } from './question'
import { findNews, findVarieties } from './newsAndVarieties'
import { answerSmallTalk, giveUp } from './smallTalk'
import { findKeywords } from './vocabulary'
import { explainCard, findWells, handlePump, mendWell, showCard } from './water'
import { tellWeather } from './weather'

/**
 * An answer and a question that needs this row: answerQuestion.test.ts asks it with and without the row. Then come kinds of keywords from the
 * vocabulary: `asked` must occur in the question (one of the space-separated entries; "a+b" needs both), `also` may occur.
 */
type Answer = [question: string, answer: AnswerFunction, asked: string, also?: string]

/** Order matters: if several answers match equally well, the first one is given. */
export const answers: Answer[] = [
  ['灌溉卡怎么用', explainCard, 'card+use', 'well'],
  ['水卡丢了怎么办', showCard, 'card', 'anything'],
  ['怎么关泵', handlePump, 'pump', 'well trouble'],
  ['水泵坏了', mendWell, 'well+trouble', 'machine'],
  ['哪口井能用', findWells, 'well', 'suits someone rent folk'],
  ['谁报了我的活', showOwnWorks, 'applicants own+work change', 'recruit employer worker someone wage price'],
  ['工钱怎么还没给我', findJobs, 'enrolled order+work'],
  ['我租的农机', findHires, 'hired order+machine'],
  ['化肥送到哪了', findPurchases, 'bought order+supply own+supply parcel'],
  ['买的农药想退货', showRefunds, 'refund', 'order bought supply machine rent hired price trouble'],
  ['我的订单', showOrders, 'order'],
  ['我的收割机', showOwnMachines, 'own+machine change+machine', 'letOut price trouble'],
  ['让人雇我开拖拉机', publishResume, 'beHired publish+resume', 'work worker machine'],
  ['发布农机作业', publishMachineWork, 'publish+machine+work'],
  ['谁想用我的旋耕机', publishMachine, 'own+takers+machine have+takers+machine', 'beHired'],
  ['有没有收割机出租', findMachine, 'seek+letOut+machine', 'price'],
  ['我会开收割机，哪家要人', findMachineWork, 'takers+machine machine+work machine+employer', 'price'],
  ['我要出租旋耕机', publishMachine, 'publish+machine letOut+machine have+machine', 'beHired takers work'],
  ['怎么发布招工', publishWork, 'recruit publish+work publish+employer publish+hire publish+worker publish+find+someone'],
  ['哪里有地出租', findLand, 'seek+letOut+field seek+letOut+lease', 'someone price rent'],
  ['我要出租20亩旱地', offerLand, 'takers+field takers+lease letOut+field letOut+lease publish+lease', 'price someone'],
  ['哪里有化肥卖', findSupply, 'seek+sell', 'supply'],
  ['我要卖苹果', sellGoods, 'sell', 'supply page'],
  ['我发布的土地', showOwnLand, 'own+field own+lease order+lease order+field', 'letOut'],
  ['我想发个帖子', postToCircle, 'post', 'circle folk talk'],
  ['农机补贴政策', findNews, 'news policy', 'anything'],
  ['复合肥怎么用想问专家', findExperts, 'expert', 'anything'],
  ['明天能浇地不', tellWeather, 'sky+day day+suits', 'trouble'],
  ['买玉米多少钱一斤', tellPrices, 'price+crop', 'sell buy'],
  ['抗旱的玉米品种', findVarieties, 'variety', 'supply sky suits amount trouble'],
  ['小麦用什么肥', advise, 'how when amount suits trouble+crop job', 'supply sky'],
  ['果树怎么了', suggestLibrary, 'how+crop how+job how+animal how+supply when+job amount+crop suits+crop trouble+crop', 'supply sky'],
  ['会下雪吗', tellWeather, 'sky day+how', 'suits'],
  ['乡亲们都发了啥', showCircle, 'circle folk talk+someone', 'variety'],
  ['找收割机', findMachine, 'machine', 'suits trouble wage price rent letOut buy hire'],
  ['有没有短工', findWorkers, 'worker wage+hire hire find+someone seek+someone someone+price', 'price supply machine work folk'],
  ['哪里招人', findWork, 'work employer wage', 'supply price hire machine someone'],
  ['买尿素', findSupply, 'supply buy pack', 'price trouble amount well'],
  ['我想租地', findLand, 'lease field+rent field+find field+price field+seek field+letOut', 'someone price rent'],
  ['租东西', findMachine, 'rent', 'supply wage'],
  ['改密码', showPage, 'page resume tidings', 'supply machine price order buy sell someone money change circle folk'],
  ['我想发布', publishAnything, 'publish', 'folk'],
  ['羊多少钱一斤', tellPrices, 'price'],
  ['哪有摘苹果的', findWorkers, 'seek+job'],
  ['茄子苗有没有', findSupply, 'seek'],
  ['羊拉稀', suggestLibrary, 'field animal trouble'],
]

/** Kinds of keywords that occur in questions of all sorts, so they don't count in favour of an answer. */
const neutralKinds = 'crop animal job field day near find seek own have how when'.split(' ')

/** The answers that match, best first: the best one accounts for most characters of the question. */
function matchingAnswers({ keywords }: ParsedQuestion): AnswerFunction[] {
  // Neutral kinds are left out of the score only. A row that matched through them alone, such as
  // one asking just for "seek", scores 0 but stays in the list behind the rows with a higher
  // score.
  const counted = keywords.filter(({ kind }) => !neutralKinds.includes(kind))
  // Looks through all keywords, not just the counted ones: otherwise "seek+sell" could never
  // match, because "seek" is neutral.
  const isSaid = (kind: string) => keywords.some(one => one.kind === kind)
  // A space means "or" and a plus means "and": "price+crop" needs both kinds, "sky day+how" needs
  // "sky" alone or the other two together. The filter makes a new array, so the sorting below
  // leaves the exported table in its order, and since sorting is stable, rows with equal scores
  // keep that order too.
  return answers.filter(([, , asked]) => asked.split(' ').some(kinds => kinds.split('+').every(isSaid)))
    .map(([, answer, asked, also = '']) => {
      // For the score it no longer matters which kinds were required together, so both separators
      // are split alike. A kind that is listed twice does no harm, as each keyword is counted
      // once.
      const kinds = `${asked} ${also}`.split(/[ +]/)
      // With a machine word of 3 characters and a price word of 2, the row asking for "machine"
      // that also allows "price" scores 5, while the row with "price" alone scores 2. "anything"
      // counts every keyword that isn't neutral, whatever its kind.
      return { answer, letters: counted.filter(({ kind }) => also === 'anything' || kinds.includes(kind)).reduce((sum, { word }) => sum + word.length, 0) }
    })
    .sort((a, b) => b.letters - a.letters)
    .map(({ answer }) => answer)
}

export function answerQuestion(question: Question): Reply {
  // Whitespace goes first, since a space inside a word would keep correctDictation from finding it
  // by its sound.
  const plain = correctDictation(inPlainWords(question.text.replace(/\s/g, '')))
  // `text` stays as the user sent it, next to the corrected `plain`: answerChip compares the
  // original wording, while the emergency patterns and the keywords rely on the corrected one.
  const parsed = { ...question, plain, keywords: findKeywords(plain) }
  // Small talk comes last, because a question may begin with a greeting
  for (const answer of [helpInEmergency, answerChip, answerSpokenDemand, ...matchingAnswers(parsed), answerSmallTalk]) {
    const reply = answer(parsed)
    // Replies of type "tips" pass through withWarning unchanged, so first aid from helpInEmergency
    // doesn't get a second warning.
    if (reply) return withWarning(parsed, reply)
  }
  // A question that nobody can answer may still mention an accident, so this reply needs the
  // warning as well.
  return withWarning(parsed, giveUp(parsed))
}
