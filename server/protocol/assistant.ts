/*
 * Declares the requests for the chat assistant, for speech made from its answers and for
 * understanding images. A question is answered with `answer`, which joins the text of the reply, a
 * command and whatever the command has found. The same list goes back to the server when a command
 * is to be spoken.
 */
import { protocol } from '../core/protocol'

const command = 'commandType commandName commandWord commandEntity page img certification dataList'
/** What a command has found: products, machines, workers, farm works, articles, posts or produce prices. */
const found = `materialId agriculturalMaterialsPhoto agriculturalMaterialName agriculturalMaterialPrice
  machineryId hostPicture machineryName rentalUnitPrice
  createBy lookFarmPeopleId realName industryName receiveOrderPrice phone
  farmWorkId workTitle chineseAddress workQuotation
  id promotionalImage informationalTitle content images videos
  productsPicture productsName productsPrice productsPictureContrast`
/**
 * One flat list for several kinds of result. `id` occurs twice, once here and once through
 * `found`, so code that reads the list must accept duplicates.
 */
const answer = `itemType cont ids command slrSesRecId id problem ${command} ${found}` as const
const speech = 'audioUrl audioDuration'

protocol('GET chatBot/askAQuestion', {
  takes: `problem voicePath id mapLatitudePerson mapLongitudePerson isSearchAgain type agriculturalMaterialType personalProblem
    postFarmWork`,
  answers: answer,
})
protocol('POST chatBot/slrContToSpeech', { takes: 'text slrSesRecId', answers: speech })
// Takes the whole answer and three more names, so a field added to `answer` also becomes part of
// this request.
protocol('POST chatBot/slrContToSpeechCommand', { takes: `${answer} goodStatus badStatus isPush`, answers: speech })
protocol('GET imageUnderstanding/imageUnderstanding/queryCount', {})
protocol('POST imageUnderstanding/imageUnderstanding/add', { takes: 'image' })
protocol('GET imageUnderstanding/imageUnderstanding/selectList', { answers: 'createTime imageUnderstandingList image' })
