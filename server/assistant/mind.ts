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

const seeking = 'find seek near price day when field crop job'
const growing = 'crop animal supply job field day sky suits own how when amount trouble'

/** Of answers that understand equally much the first one is given. */
const answers: Answer[] = [
  [explainCard, 'card+how', 'well job'],
  [showCard, 'card', 'money well price how find own trouble hire refund buy page suits seek when'],
  [handlePump, 'pump', 'well find job how field trouble'],
  [mendWell, 'well+trouble', 'find how own field job day seek'],
  [findWells, 'well', 'seek find how job suits own field day someone rent near'],

  [showOwnWorks, 'applicants own+work', 'own find how seek'],
  [findJobs, 'enrolled order+work', 'own find how work job seek'],
  [findHires, 'hired order+machine', 'own find how when machine seek'],
  [findPurchases, 'bought order+supply parcel', 'own find how when supply crop seek'],
  [showRefunds, 'refund', 'own find how order bought supply hired price trouble'],
  [showOrders, 'order', 'own find how when seek'],
  [showOwnMachines, 'own+machine', 'find seek how'],

  [publishResume, 'beHired publish+resume', 'work worker job crop how own machine'],
  [publishMachineWork, 'publish+machine+work', 'find how'],
  [publishMachine, 'publish+machine letOut+machine have+machine', 'own job crop how'],
  [publishWork, 'recruit publish+work publish+employer publish+hire publish+worker publish+someone', 'find job crop how own hire worker someone'],
  [offerLand, 'letOut+field letOut+lease publish+lease publish+field', 'own have crop job how price someone'],
  [sellGoods, 'sell', 'crop supply animal how have own'],
  [showOwnLand, 'own+field own+lease', 'find how seek'],
  [postToCircle, 'post', 'circle folk crop own talk'],

  [findNews, 'news policy', `${seeking} how amount machine supply animal lease buy own folk`],
  [findExperts, 'expert', `${seeking} ${growing} machine someone worker hire page`],
  [tellWeather, 'sky day+suits', 'day suits when how near job seek crop'],
  [tellPrices, 'price+crop price+animal', 'day when how sell buy job seek find'],
  [findVarieties, 'variety', `${growing} seek`],
  [advise, 'how when amount suits trouble+crop trouble+animal trouble+field job', growing],
  [leadToLibrary, 'how+crop how+job how+animal how+supply how+trouble when+crop when+job amount+crop amount+job suits+crop trouble+crop trouble+animal', growing],
  [showCircle, 'circle folk talk+someone', 'talk crop animal find seek how job own'],

  [findMachineWork, 'machine+work machine+employer', seeking],
  [findMachine, 'machine', `${seeking} how rent letOut buy hire`],
  [findWorkers, 'worker hire find+someone seek+someone', `${seeking} how machine animal work own have`],
  [findWork, 'work employer', `${seeking} how machine animal have someone`],
  [findSupply, 'supply buy', `${seeking} how buy trouble animal`],
  [findLand, 'lease field+rent field+find field+price field+seek field+letOut', `${seeking} how rent letOut someone`],
  [findMachine, 'job+price rent', seeking],
  [showPage, 'page resume', 'own price how find seek order buy day sell someone money'],
  [publishAnything, 'publish', 'how find'],
]

function answerBest(question: Heard): Reply | undefined {
  const { pieces } = question
  const isSaid = (kind: string) => pieces.some(one => one.kind === kind)
  const understood = (kinds: string) => pieces.filter(one => kinds.split(/[ +]/).includes(one.kind)).reduce((sum, { word }) => sum + word.length, 0)
  const fitting = answers
    .filter(([, asked]) => asked.split(' ').some(kinds => kinds.split('+').every(isSaid)))
    .map(([answer, asked, also = '']) => ({ answer, letters: understood(`${asked} ${also}`) }))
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
