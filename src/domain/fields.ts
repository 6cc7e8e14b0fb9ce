import type { Amount } from './money'

/*
 * How the fields of records read. Servers write one and the same field as 2 or as "2", as true, 1 or "1", and as null where
 * they know nothing. So every record is made plain where it comes in, by the names of its fields: what the lists below name is a
 * number or a flag, or stays as it came, so that "90.50" is written with both digits; any other number becomes its text, and null
 * is missing. An operation whose answer says otherwise does not compile, so nobody forgets a new field here.
 */
const numbers = [
  'afterEvaluationScore', 'afterEvaluationStatus', 'afterSalesStatus', 'afterSalesType', 'age', 'agriculturalMaterialsLabel',
  'agriculturalOrderStatus', 'aliPay', 'anew', 'applicableStage', 'applicationEnvironment', 'applyQuantity', 'appVersionCode',
  'audioDuration', 'available_amount', 'avgScore', 'badStatus', 'bank_card_type', 'bankCardType', 'businessType', 'buyerOrSeller',
  'cancelAfterOrderStatus', 'cargoSituation', 'certification', 'collect', 'collectionCount', 'collectLogo', 'collectState',
  'commentLikeLogo', 'commentNumber', 'countComment', 'couponNumber', 'currentInventory', 'defaultAddress', 'deliveryType',
  'different', 'discountRate', 'distance', 'distributionService', 'draft', 'electricity', 'enrollment', 'enterpriseType', 'errcode',
  'evaluationScoreLive', 'evaluationScorePeople', 'evaluationStateLive', 'evaluationStatePeople', 'evaluationStatus',
  'examineStatus', 'exitNot', 'expire', 'farmState', 'followWithInterest', 'footprint', 'freightInsurance', 'frIsAgent',
  'frIsController', 'geneticallyModified', 'goodStatus', 'high', 'inquiryFrequency', 'isNewFlag', 'isPublisher', 'isPush',
  'isRelease', 'isSignUp', 'isUse', 'knowledgeInformationType', 'latitude', 'leaseYears', 'licenseStatus', 'like', 'likeCount',
  'likeLogo', 'likeNumber', 'longitude', 'low', 'machineryLatitude', 'machineryLongitude', 'machineSort', 'mapLatitude',
  'mapLongitude', 'mark', 'maximumRequirements', 'MerchantBusiness', 'MerchantCompany', 'MerchantPerson', 'merLat', 'merLng',
  'minimumRequirements', 'msgTime', 'nongYouCircleNumber', 'NotOnline', 'num', 'number', 'numberFollowers', 'OfflineCount',
  'online', 'OnlineCount', 'OnlineNumber', 'onSale', 'onState', 'orderQuantity', 'orderStatus', 'orderType', 'pageNo', 'pages', 'pageView',
  'payFees', 'payWay', 'pending_amount', 'peopleLatitude', 'peopleLongitude', 'platformIntervention', 'plotLatitude',
  'plotLongitude', 'popularity', 'productStatus', 'provideMeals', 'purchaseQuantity', 'queryInviteStatus', 'receiveOrderStatus',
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
const flags = ['checked', 'claimsPay', 'success', 'passwordStatus', 'followStatus', 'FollowState', 'permission', 'deviceManage', 'collectStatus', 'likeStatus', 'passed'] as const
/** Here records lie in a record that is sent, or several values; any other field holds one. */
const holders = [
  'agriculturalMaterialSpecificationsList', 'certificateMap', 'command', 'commentList', 'dataList', 'ids', 'machineryCarryingAgriculturalOrders',
  'order', 'referenceMessage', 'serviceValue', 'userList',
] as const

type NumberField = typeof numbers[number]
type FlagField = typeof flags[number]
type AmountField = typeof amounts[number]
type HolderField = typeof holders[number]
/** Some records say in words what others write as a code. */
type SpokenField = 'payWay' | 'sex' | 'workingCondition'
const isNumber = new Set<string>(numbers)
const isFlag = new Set<string>(flags)
const isAmount = new Set<string>(amounts)

export const isAmountField = (name: string) => isAmount.has(name)
export const isTextField = (name: string) => !isAmount.has(name) && !isNumber.has(name) && !isFlag.has(name)
export const isHolderField = (name: string) => (holders as readonly string[]).includes(name)

export const isThere = (value: unknown) => value !== null && value !== undefined

/** Words stay words, and a code such as "0102" is no number. */
function readNumber(value: unknown) {
  if (value === '') return undefined
  return typeof value === 'boolean' || /^-?(0|[1-9]\d*)(\.\d+)?$/.test(String(value)) ? Number(value) : value
}

/** A record, or a list of them, as the types describe it. `name` is the field in which it lies. */
export function readRecord(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.filter(isThere).map(one => readRecord(one, name))
  if (typeof value === 'object' && value) {
    return Object.fromEntries(Object.entries(value).filter(([, one]) => isThere(one)).map(([key, one]) => [key, readRecord(one, key)]))
  }
  if (isFlag.has(name)) return value !== 'false' && Number(value) !== 0
  if (isNumber.has(name)) return readNumber(value)
  return typeof value === 'number' && !isAmount.has(name) ? String(value) : value
}

/** The record that lies in a text, or that has come as one already; nothing if it is neither. */
export function recordIn<T extends object>(text: unknown): Partial<T> | undefined {
  try {
    const value: unknown = typeof text === 'string' ? JSON.parse(text) : text
    return typeof value === 'object' && value && !Array.isArray(value) ? readRecord(value) as Partial<T> : undefined
  } catch {
    return undefined
  }
}

/** What is wrong with a field of this name and type, if anything. */
type Fault<Name extends string, T, Depth extends number> =
  [T] extends [never] ? never
    : unknown extends T ? never
      : [T] extends [readonly (infer One)[]] ? Fault<Name, NonNullable<One>, Depth>
        : [T] extends [number] ? (Name extends NumberField ? never : `${Name} is a number: name it in domain/fields`)
          : [T] extends [boolean] ? (Name extends FlagField ? never : `${Name} is a flag: name it in domain/fields`)
            : [Amount] extends [T] ? (Name extends AmountField ? never : `${Name} is an amount: name it in domain/fields`)
              : string extends T ? (Name extends Exclude<NumberField | FlagField | AmountField, SpokenField> ? `${Name} is no text in domain/fields` : never)
                : Faults<T, Depth>

/** How deep records lie in one another. */
type Below = [never, 0, 1, 2, 3]
type Faults<T, Depth extends number> =
  [Depth] extends [never] ? never
    : T extends readonly (infer One)[] ? Faults<One, Depth>
      : T extends object ? { [Name in keyof T & string]: string extends Name ? never : Fault<Name, Exclude<T[Name], '' | null | undefined>, Below[Depth]> }[keyof T & string]
        : never
export type FaultsOf<T> = unknown extends T ? never : [T] extends [number | boolean] ? 'Take getNumber or postNumber' : Exclude<Faults<T, 4>, undefined>

/** What lies in a field of something sent that is not known to hold more than one value. */
type Misplaced<T, Depth extends number> =
  [Depth] extends [never] ? never
    : unknown extends T ? never
      : T extends readonly (infer One)[] ? Misplaced<One, Depth>
        : T extends object ? {
          [Name in keyof T & string]-?: string extends Name ? never
            : unknown extends T[Name] ? never
              : Extract<T[Name], object> extends never ? never
                : Name extends HolderField ? Misplaced<Extract<T[Name], object>, Below[Depth]> : `${Name} holds records: name it in domain/fields`
        }[keyof T & string]
          : never
export type FaultsOfAsked<T> = Misplaced<T, 4>
