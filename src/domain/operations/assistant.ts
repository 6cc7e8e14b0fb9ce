import type { AssistantAnswer, AssistantReply, Question, Speech } from '../assistant'

declare module '../operation' {
  interface Operations {
    'GET chatBot/askAQuestion': { takes: Question; answers: AssistantReply }
    'POST wechat/miniProgram/login': { takes: { texjsCodet: string } }
    'POST chatBot/slrContToSpeech': { takes: { text: string; slrSesRecId?: string }; answers: Speech }
    'POST chatBot/slrContToSpeechCommand': { takes: AssistantReply & Pick<AssistantAnswer, 'goodStatus' | 'badStatus' | 'isPush' | 'audioUrl' | 'audioDuration'>; answers: Speech }
    'POST imageUnderstanding/imageUnderstanding/add': { takes: { image: string }; answers: string }
    'GET imageUnderstanding/imageUnderstanding/queryCount': { answers: number }
    'GET imageUnderstanding/imageUnderstanding/selectList': { answers: { createTime: string; imageUnderstandingList: { image: string }[] }[] }
  }
}
