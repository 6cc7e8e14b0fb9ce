import { inPlainWords } from '../../src/domain/plainWords'
import { advise, helpPoisoned, suggestLibrary } from './advice'
import { answerChip } from './chips'
import { answerSpokenDemand } from './demand'
import { correctDictation } from './correctDictation'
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
 * An answer with kinds of keywords from the vocabulary: `asked` must occur in the question (one of the space-separated
 * entries; "a+b" needs both), `also` may occur.
 */
type Answer = [answer: AnswerFunction, asked: string, also?: string]

/** Order matters: if several answers match equally well, the first one is given. */
const answers: Answer[] = [
  [explainCard, 'card+use', 'well'],
  [showCard, 'card', 'money pack well price trouble hire refund buy page suits'],
  [handlePump, 'pump', 'well trouble'],
  [mendWell, 'well+trouble', 'machine'],
  [findWells, 'well', 'suits someone rent folk'],
  [showOwnWorks, 'applicants own+work change', 'recruit employer worker someone wage price'],
  [findJobs, 'enrolled order+work'],
  [findHires, 'hired order+machine'],
  [findPurchases, 'bought order+supply own+supply parcel'],
  [showRefunds, 'refund', 'order bought supply machine rent hired price trouble'],
  [showOrders, 'order'],
  [showOwnMachines, 'own+machine change+machine', 'letOut price trouble'],
  [publishResume, 'beHired publish+resume', 'work worker machine'],
  [publishMachineWork, 'publish+machine+work'],
  [publishMachine, 'own+letOut+machine own+takers+machine have+takers+machine', 'beHired'],
  [findMachine, 'seek+letOut+machine', 'price'],
  [findMachineWork, 'takers+machine machine+work machine+employer', 'price'],
  [publishMachine, 'publish+machine letOut+machine have+machine', 'beHired takers work'],
  [publishWork, 'recruit publish+work publish+employer publish+hire publish+worker publish+find+someone'],
  [findLand, 'seek+letOut+field seek+letOut+lease', 'someone price rent'],
  [offerLand, 'takers+field takers+lease letOut+field letOut+lease publish+lease', 'price someone'],
  [findSupply, 'seek+sell', 'supply'],
  [sellGoods, 'sell', 'supply page'],
  [showOwnLand, 'own+field own+lease order+lease order+field', 'letOut'],
  [postToCircle, 'post', 'circle folk talk'],
  [findNews, 'news policy tidings+crop tidings+machine tidings+field', 'order parcel well pump price amount machine supply lease buy folk'],
  [findExperts, 'expert', 'post talk price supply sky suits amount trouble machine someone worker hire buy page'],
  [tellWeather, 'sky+day sky+when day+suits', 'trouble'],
  [tellPrices, 'price+crop price+animal', 'sell buy'],
  [findVarieties, 'variety', 'supply sky suits amount trouble'],
  [advise, 'how when amount suits trouble+crop trouble+animal trouble+field job', 'supply sky'],
  [suggestLibrary, 'how+crop how+field how+job how+animal how+supply how+trouble when+crop when+job amount+crop amount+job suits+crop trouble+crop trouble+animal', 'supply sky'],
  [tellWeather, 'sky day+how', 'suits'],
  [showCircle, 'circle folk talk+someone talk+crop talk+field', 'variety'],
  [findMachine, 'machine', 'suits trouble wage price rent letOut buy hire'],
  [findWorkers, 'worker wage+hire hire find+someone seek+someone someone+price', 'price supply machine work folk'],
  [findWork, 'work employer wage', 'supply price hire machine someone'],
  [findSupply, 'supply buy pack', 'price trouble amount well'],
  [findLand, 'lease field+rent field+find field+price field+seek field+letOut', 'someone price rent'],
  [findMachine, 'rent', 'supply wage'],
  [showPage, 'page resume tidings', 'supply machine price order buy sell someone money change circle folk'],
  [publishAnything, 'publish', 'folk'],
  [tellPrices, 'price'],
  [findWorkers, 'seek+job'],
  [findSupply, 'seek'],
  [suggestLibrary, 'field animal trouble'],
]

/** Kinds of keywords that occur in questions of all sorts, so they don't count in favour of an answer. */
const neutralKinds = 'crop animal job field day near find seek own have how when'.split(' ')

/** The answers that match, best first: the best one accounts for most characters of the question. */
function matchingAnswers({ keywords }: ParsedQuestion): AnswerFunction[] {
  const counted = keywords.filter(({ kind }) => !neutralKinds.includes(kind))
  const isSaid = (kind: string) => keywords.some(one => one.kind === kind)
  return answers.filter(([, asked]) => asked.split(' ').some(kinds => kinds.split('+').every(isSaid)))
    .map(([answer, asked, also = '']) => {
      const kinds = `${asked} ${also}`.split(/[ +]/)
      return { answer, letters: counted.filter(({ kind }) => kinds.includes(kind)).reduce((sum, { word }) => sum + word.length, 0) }
    })
    .sort((a, b) => b.letters - a.letters)
    .map(({ answer }) => answer)
}

export function answerQuestion(question: Question): Reply {
  const plain = correctDictation(inPlainWords(question.text.replace(/\s/g, '')))
  const parsed = { ...question, plain, keywords: findKeywords(plain) }
  // Small talk comes last, because a question may begin with a greeting
  for (const answer of [helpPoisoned, answerChip, answerSpokenDemand, ...matchingAnswers(parsed), answerSmallTalk]) {
    const reply = answer(parsed)
    if (reply) return reply
  }
  return giveUp(parsed)
}
