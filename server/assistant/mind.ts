import { inPlainWords } from '../../src/domain/plainWords'
import { advise, helpPoisoned, leadToLibrary } from './advice'
import { answerChip } from './chips'
import { hearDemand } from './demand'
import { findMachine, findSupply, findWork, findWorkers } from './finding'
import { findLand, offerLand, showOwnLand } from './land'
import { findMachineWork } from './machineWork'
import { findHires, findJobs, findPurchases, showOrders, showOwnMachines, showOwnWorks, showPage, showRefunds } from './own'
import { findExperts, postToCircle, showCircle } from './people'
import { tellPrices } from './prices'
import { publishAnything, publishMachine, publishMachineWork, publishResume, publishWork, sellGoods } from './publishing'
import type { Heard, Question, Reply, Thought } from './question'
import { findNews, findVarieties } from './reading'
import { chat, giveUp } from './smallTalk'
import { cut } from './vocabulary'
import { explainCard, findWells, handlePump, mendWell, showCard } from './water'
import { tellWeather } from './weather'

/** An answer, the kinds of words that a question for it holds, "a+b" for both of them, and what else it may hold. */
type Answer = [answer: Thought, asked: string, also?: string]

/** Of these anybody may speak, whatever they want. */
const circumstances = 'crop animal job field day near find seek own have how when'

/** Of answers that understand equally much the first one is given. */
const answers: Answer[] = [
  [explainCard, 'card+use', 'well'],
  [showCard, 'card', 'money pack well price trouble hire refund buy page suits'],
  [handlePump, 'pump', 'well trouble'],
  [mendWell, 'well+trouble'],
  [findWells, 'well', 'suits someone rent'],
  [showOwnWorks, 'applicants own+work', 'employer worker someone'],
  [findJobs, 'enrolled order+work'],
  [findHires, 'hired order+machine'],
  [findPurchases, 'bought order+supply parcel'],
  [showRefunds, 'refund', 'order bought supply hired price trouble'],
  [showOrders, 'order'],
  [showOwnMachines, 'own+machine', 'letOut price'],
  [publishResume, 'beHired publish+resume', 'work worker machine'],
  [publishMachineWork, 'publish+machine+work'],
  [publishMachine, 'publish+machine letOut+machine have+machine', 'beHired'],
  [publishWork, 'recruit publish+work publish+employer publish+hire publish+worker publish+find+someone'],
  [findLand, 'seek+letOut+field seek+letOut+lease', 'someone price rent'],
  [offerLand, 'letOut+field letOut+lease publish+lease', 'price someone'],
  [findSupply, 'seek+sell', 'supply'],
  [sellGoods, 'sell', 'supply page'],
  [showOwnLand, 'own+field own+lease order+lease order+field', 'letOut'],
  [postToCircle, 'post', 'circle folk talk'],
  [findNews, 'news policy', 'well pump price amount machine supply lease buy folk'],
  [findExperts, 'expert', 'price supply sky suits amount trouble machine someone worker hire buy page'],
  [tellWeather, 'sky+day day+suits', 'trouble'],
  [tellPrices, 'price+crop price+animal', 'sell buy'],
  [findVarieties, 'variety', 'supply sky suits amount trouble'],
  [advise, 'how when amount suits trouble+crop trouble+animal trouble+field job', 'supply sky'],
  [leadToLibrary, 'how+crop how+job how+animal how+supply how+trouble when+crop when+job amount+crop amount+job suits+crop trouble+crop trouble+animal', 'supply sky'],
  [tellWeather, 'sky', 'suits'],
  [showCircle, 'circle folk talk+someone talk+crop', 'variety'],
  [findMachineWork, 'machine+work machine+employer', 'price'],
  [findMachine, 'machine', 'wage price rent letOut buy hire'],
  [findWorkers, 'worker wage+hire hire find+someone seek+someone someone+price', 'price supply machine work'],
  [findWork, 'work employer wage', 'supply price hire machine someone'],
  [findSupply, 'supply buy pack', 'price trouble amount'],
  [findLand, 'lease field+rent field+find field+price field+seek field+letOut', 'someone'],
  [findMachine, 'job+price rent', 'supply wage'],
  [showPage, 'page resume', 'supply machine price order buy sell someone money'],
  [publishAnything, 'publish', 'folk'],
  [tellPrices, 'price'],
  [findWorkers, 'seek+job'],
  [findSupply, 'seek'],
  [findLand, 'field'],
]

function answerBest(question: Heard): Reply | undefined {
  const { pieces } = question
  const isSaid = (kind: string) => pieces.some(one => one.kind === kind)
  const understood = (kinds: string) => pieces.filter(one => kinds.split(/[ +]/).includes(one.kind)).reduce((sum, { word }) => sum + word.length, 0)
  const fitting = answers
    .filter(([, asked]) => asked.split(' ').some(kinds => kinds.split('+').every(isSaid)))
    .map(([answer, asked, also = '']) => ({ answer, letters: understood(`${circumstances} ${asked} ${also}`) }))
    .sort((a, b) => b.letters - a.letters)
  for (const { answer } of fitting) {
    const reply = answer(question)
    if (reply) return reply
  }
  return undefined
}

/** The answer that understands most of a sentence is given. Small talk comes last: who greets first wants something else. */
export function think(question: Question): Reply {
  const plain = inPlainWords(question.text)
  const heard = { ...question, plain, pieces: cut(plain) }
  return helpPoisoned(heard) ?? answerChip(heard) ?? hearDemand(heard) ?? answerBest(heard) ?? chat(heard) ?? giveUp(heard)
}
