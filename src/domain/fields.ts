import type { Amount } from './money'
import type { Answered, OperationKey, Taken } from './operation'

/*
 * Servers send the same field as 2 or "2", as true, 1 or "1", and as null if it has no value. `readRecord` converts every
 * record that arrives, by the names of its fields: `numbers` become numbers, `flags` become booleans, `amounts` stay as they came
 * (so that "90.50" keeps both decimals), any other number becomes a text, and null fields are removed.
 * A new number, flag or amount has to be added to its list: otherwise the check at the end of this file doesn't compile.
 */
const numbers = [
  'afterEvaluationScore', 'afterEvaluationStatus', 'afterSalesStatus', 'afterSalesType', 'age', 'agriculturalMaterialsLabel',
  'agriculturalOrderStatus', 'aliPay', 'anew', 'applicableStage', 'applicationEnvironment', 'applyQuantity', 'appVersionCode',
  'audioDuration', 'available_amount', 'avgScore', 'badStatus', 'bank_card_type', 'bankCardType', 'businessType', 'buyerOrSeller',
  'cancelAfterOrderStatus', 'cargoSituation', 'certification', 'collect', 'collectionCount', 'collectLogo', 'collectState',
  'commentLikeLogo', 'commentNumber', 'countComment', 'couponNumber', 'currentInventory', 'defaultAddress', 'deliveryType',
  'different', 'discountRate', 'distance', 'distributionService', 'draft', 'electricity', 'enrollment', 'enterpriseType', 'errcode',
  'evaluationScoreLive', 'evaluationScorePeople', 'evaluationStateLive', 'evaluationStatePeople', 'evaluationStatus',
  'examineStatus', 'exitNot', 'expire', 'farmState', 'FollowState', 'followWithInterest', 'footprint', 'freightInsurance', 'frIsAgent',
  'frIsController', 'geneticallyModified', 'goodStatus', 'high', 'inquiryFrequency', 'isNewFlag', 'isPublisher', 'isPush',
  'isRelease', 'isSignUp', 'isUse', 'knowledgeInformationType', 'latitude', 'leaseYears', 'licenseStatus', 'like', 'likeCount',
  'likeLogo', 'likeNumber', 'longitude', 'low', 'machineryLatitude', 'machineryLongitude', 'machineSort', 'mapLatitude',
  'mapLongitude', 'mark', 'maximumRequirements', 'MerchantBusiness', 'MerchantCompany', 'MerchantPerson', 'merLat', 'merLng',
  'minimumRequirements', 'msgTime', 'NotOnline', 'num', 'number', 'numberFollowers', 'OfflineCount',
  'online', 'OnlineCount', 'OnlineNumber', 'onSale', 'onState', 'orderQuantity', 'orderStatus', 'orderType', 'pageNo', 'pageNum', 'pages', 'pageSize', 'pageView',
  'payFees', 'payWay', 'pending_amount', 'peopleLatitude', 'peopleLongitude', 'platformIntervention', 'plotLatitude',
  'plotLongitude', 'popularity', 'productStatus', 'provideMeals', 'purchaseQuantity', 'queryInviteStatus', 'receiveOrderStatus', 'recordNo',
  'refund', 'refundStatus', 'registeredPeople', 'registrationStatus', 'rejected', 'removed', 'rentalRequirements', 'runNumber',
  'salesVolume', 'score', 'sellQuantity', 'services', 'sex', 'sharingCount', 'soldOut', 'startingSalesQuantity', 'state', 'status',
  'stopNumber', 'subMerType', 'sumEle', 'sumWater', 'taskNumber', 'tasksNumber', 'temp', 'toBeReceived', 'todayNewUsers', 'total',
  'totalCropType', 'totalNumber', 'totalUsers', 'type', 'underReview', 'unpaid', 'unread', 'unreadMessage', 'unshipped',
  'userVoiceDuration', 'varietyType', 'verificationStatus', 'voiceDuration', 'water', 'workerLatitude', 'workerLongitude',
  'workingCondition', 'workloadUnit', 'wxpay',
] as const
const amounts = [
  'agriculturalMaterialPrice', 'collectAmount', 'commodityPrice', 'couponAmount', 'drawalPrice', 'electricityPrices', 'Expenditure',
  'expressFee', 'freight', 'humidity', 'Income', 'landArea', 'leasePrice', 'lowestPrice', 'orderWorkload', 'originalPrice',
  'payAmount', 'plotSize', 'precipitation', 'price', 'receiveOrderPrice', 'refundAmount', 'rentalUnitPrice',
  'specificationUnitPrice', 'temperature', 'totalOrderPrice', 'totalPlotSize', 'totalPrice', 'unitPrice', 'windDirection',
  'windSpeed', 'workloadMu', 'workQuotation', 'yearEmployment',
] as const
const flags = ['checked', 'success', 'passwordStatus', 'followStatus', 'permission', 'deviceManage', 'collectStatus', 'likeStatus', 'passed'] as const
/** Fields of requests that may hold records or lists. All other fields hold a single value. */
const holders = [
  'agriculturalMaterialSpecificationsList', 'certificateMap', 'command', 'commentList', 'dataList', 'ids', 'machineryCarryingAgriculturalOrders',
  'order', 'referenceMessage', 'serviceValue', 'userList',
] as const

/** Fields that only mean something together, such as a street in its town. Forms save all of them as the user has seen them, or none. */
const groups = [
  ['cargoReceiver', 'contactInformation'],
  ['area', 'detailedAddress'],
  ['chineseAddress', 'machineryLongitude', 'machineryLatitude', 'plotLongitude', 'plotLatitude', 'point', 'polygon'],
  ['position', 'longitude', 'latitude'],
  ['state', 'approvalOpinion'],
  ['workTitle', 'workDetails', 'approvalComments'],
  // Of a merchant's application: the bank account, and what is read from each paper
  ['account', 'accountName', 'accountType', 'bankName', 'mobilePhone'],
  ['companyCertType', 'companyCertNo', 'subMerName', 'businessRange', 'businessLicense'],
  ['contactName', 'certificateNo', 'certificateBegDate', 'frCertEndDate', 'frResidence', 'cardFront', 'cardOpposite'],
  ['controllerName', 'controllerCertNo', 'controllerCertBegDate', 'controllerCertEndDate', 'controllerResidence', 'ownerFront', 'ownerOpposite', 'frIsController'],
]
/** The field itself and those that belong to it. */
export const fieldsWith = (name: string) => groups.find(names => names.includes(name)) ?? [name]

export type NumberField = typeof numbers[number]
export type FlagField = typeof flags[number]
export type AmountField = typeof amounts[number]
type HolderField = typeof holders[number]
/** Fields that are a code in some records and a text in others. */
export type CodeOrTextField = 'payWay' | 'sex' | 'workingCondition'
const isNumber = new Set<string>(numbers)
const isFlag = new Set<string>(flags)
const isAmount = new Set<string>(amounts)

export const isNumberField = (name: string) => isNumber.has(name)
export const isAmountField = (name: string) => isAmount.has(name)
export const isTextField = (name: string) => !isAmount.has(name) && !isNumber.has(name) && !isFlag.has(name)
export const isHolderField = (name: string) => (holders as readonly string[]).includes(name)

export const hasValue = (value: unknown) => value !== null && value !== undefined

/** Leaves texts that are no plain number as they are, such as "0102". */
export function readNumber(value: unknown) {
  if (value === '') return undefined
  return typeof value === 'boolean' || /^-?(0|[1-9]\d*)(\.\d+)?$/.test(String(value)) ? Number(value) : value
}

/** Converts a record or a list of records. `name` is the field that holds the value. */
export function readRecord(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.filter(hasValue).map(one => readRecord(one, name))
  if (typeof value === 'object' && value) {
    return Object.fromEntries(Object.entries(value).filter(([, one]) => hasValue(one)).map(([key, one]) => [key, readRecord(one, key)]))
  }
  if (isFlag.has(name)) return value !== 'false' && Number(value) !== 0
  if (isNumber.has(name)) return readNumber(value)
  return typeof value === 'number' && !isAmount.has(name) ? String(value) : value
}

/** Reads a record from JSON text, or from an object. Undefined for anything else. */
export function recordIn<T extends object>(text: unknown): Partial<T> | undefined {
  try {
    const value: unknown = typeof text === 'string' ? JSON.parse(text) : text
    return typeof value === 'object' && value && !Array.isArray(value) ? readRecord(value) as Partial<T> : undefined
  } catch {
    return undefined
  }
}

/** Error text for a field whose type doesn't match its list above; `never` if it matches. */
type Fault<Name extends string, T, Depth extends number> =
  [T] extends [never] ? never
    : unknown extends T ? never
      : [T] extends [readonly (infer One)[]] ? Fault<Name, NonNullable<One>, Depth>
        : [T] extends [number] ? (Name extends NumberField ? never : `${Name} is a number: add it to the lists in domain/fields`)
          : [T] extends [boolean] ? (Name extends FlagField ? never : `${Name} is a flag: add it to the lists in domain/fields`)
            : [Amount] extends [T] ? (Name extends AmountField ? never : `${Name} is an amount: add it to the lists in domain/fields`)
              : string extends T ? (Name extends Exclude<NumberField | FlagField | AmountField, CodeOrTextField> ? `${Name} is no text in domain/fields` : never)
                : Faults<T, Depth>

/** `Below[depth]` is the next depth. Ends the recursion through nested records. */
type Below = [never, 0, 1, 2, 3]
type Faults<T, Depth extends number> =
  [Depth] extends [never] ? never
    : T extends readonly (infer One)[] ? Faults<One, Depth>
      : T extends object ? { [Name in keyof T & string]: string extends Name ? never : Fault<Name, Exclude<T[Name], '' | null | undefined>, Below[Depth]> }[keyof T & string]
        : never
type FaultsOf<T> = unknown extends T ? never : Exclude<Faults<T, 4>, undefined>

/** Error text for a field of a request that holds records but is missing in `holders`. */
type Misplaced<T, Depth extends number> =
  [Depth] extends [never] ? never
    : unknown extends T ? never
      : T extends readonly (infer One)[] ? Misplaced<One, Depth>
        : T extends object ? {
          [Name in keyof T & string]-?: string extends Name ? never
            : unknown extends T[Name] ? never
              : Exclude<Extract<T[Name], object>, Blob> extends never ? never
                : Name extends HolderField ? Misplaced<Extract<T[Name], object>, Below[Depth]> : `${Name} holds records: add it to the lists in domain/fields`
        }[keyof T & string]
          : never

type None<Faults extends never> = Faults
/** Checks the fields of all operations: the error names those that are missing in a list above. */
export type FieldFaults = None<{ [Key in OperationKey]: FaultsOf<Answered<Key>> | Misplaced<Taken<Key>, 4> }[OperationKey]>
