/**
 * Types parcel tracking, problem reports and the list of known problems with their answers; the
 * empty export makes this a module, so the block below extends Operations.
 */
export {}

declare module '../operation' {
  // findOrder answers one string, and both of its fields are optional.
  interface Operations {
    'GET logistics/logisticsReporting/list': { takes: { createBy: string } & PageAsked; answers: { reportingType_dictText: string; dateTime: string }[] }
    'GET merchant/kuaidi100/findOrder': { takes: { orderId?: string; comCode?: string }; answers: string }
    'POST logistics/logisticsReporting/add': { takes: { reportingType: string } }
    'GET logistics/sysLogisticsServices/list': { answers: { problemName: string; problemAnswer: string }[] }
  }
}
