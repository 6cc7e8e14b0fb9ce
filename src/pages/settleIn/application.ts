import { computed, reactive, ref, toRefs, watch, watchEffect } from 'vue'
import { getDictItems } from '@/api/machinery'
import { AuthenticatedIdCard, identityList, merchantSynchronousConfirm, payAdd, payList } from '@/api/payment'
import { bankAgrees, bankMessage, type BaseFormData, fromApplication, fromIdentity, legalPerson, MerchantKind, newApplication, type PayMerchant, shopOwner } from '@/domain/merchant'
import type { IdentityRecord, Recognition } from '@/domain/identity'
import { showLoading, showToast, useAction, useBeside, useLoaded, usePage } from '@/kit'
import { globalData } from '@/store/globalData'
import { me } from '@/store/me'
import { countDown, useCountdown } from '@/utils/countdown'
import { useFormDraft } from '@/utils/draft'
import { Failed } from '@/utils/outcome'
import { recordsOf } from '@/utils/records'
import { firstPicture } from '@/utils/stored'
import { changeImageValue } from '@/utils/tools'

/** Some pictures are kept by their full address, some by their stored path. */
const fullAddress = (picture?: string) => (/^https?:/.test(picture ?? '') ? picture : firstPicture(picture))

/** An application to be paid as a merchant: a form that goes on with an earlier one, or a page that shows one. */
export function useApplication(kind: MerchantKind, readonly: boolean) {
  const baseFormData = ref(newApplication(kind))
  /** full addresses; empty while one is missing */
  const papers = reactive({ businessLicense: '', cardFront: '', cardOpposite: '', ownerFront: '', ownerOpposite: '', evidence: '' })
  /** the bank's number for the application */
  const subMerchantNo = ref('')
  const isPerson = kind === MerchantKind.person

  const form = useLoaded(async () => {
    const [identities, earlier] = await Promise.all([
      !readonly || isPerson ? identityList({ userId: me.id }) : undefined,
      payList({ createBy: me.id, subMerType: kind, ...(!readonly && { examineStatus: 3 }) }),
    ])
    const [identity] = recordsOf<IdentityRecord>(identities)
    if (identity) {
      Object.assign(baseFormData.value, fromIdentity(identity), isPerson && { subMerName: identity.name })
      Object.assign(papers, { cardFront: firstPicture(identity.cardFront), cardOpposite: firstPicture(identity.cardOpposite) })
    }
    const [stored] = recordsOf<PayMerchant>(earlier)
    if (stored) {
      Object.assign(baseFormData.value, fromApplication(stored, kind))
      // The bank lists a person by number and name
      if (isPerson && readonly) baseFormData.value.subMerName = baseFormData.value.subMerName?.replace(/^[^_]*_/, '')
      Object.assign(papers, {
        businessLicense: firstPicture(stored.businessLicenseAddress),
        cardFront: fullAddress(stored.corporateCardFront),
        cardOpposite: fullAddress(stored.corporateCardOpposite),
        ownerFront: fullAddress(stored.controllerCertFront),
        ownerOpposite: fullAddress(stored.controllerCertOpposite),
        evidence: readonly ? fullAddress(stored.merchantEvidence) : '',
      })
      subMerchantNo.value = stored.subMerId
    } else if (isPerson && !readonly) {
      baseFormData.value.address = globalData.location.address
    }
    return { stored }
  })
  void form.load()
  const arrived = readonly ? undefined : useFormDraft(`papers: application ${kind}`, { ...toRefs(baseFormData.value), ...toRefs(papers) }, form.value)

  const ownsShop = computed(() => kind === MerchantKind.enterprise && baseFormData.value.frIsController === 1)
  watchEffect(() => {
    if (!ownsShop.value) return
    for (const part of ['name', 'number', 'from', 'until', 'address'] as const) baseFormData.value[shopOwner[part]] = baseFormData.value[legalPerson[part]]
    Object.assign(papers, { ownerFront: papers.cardFront, ownerOpposite: papers.cardOpposite })
  })

  /** Whether the legal person owns the shop, too. Another owner has papers of their own, which are still to come. */
  function setOwnsShop(owns: boolean) {
    baseFormData.value.frIsController = Number(owns)
    if (owns) return
    for (const field of Object.values(shopOwner)) baseFormData.value[field] = ''
    Object.assign(papers, { ownerFront: '', ownerOpposite: '' })
  }

  return { kind, readonly, baseFormData, papers, subMerchantNo, ownsShop, setOwnsShop, form, arrived }
}

export type Application = ReturnType<typeof useApplication>

/** Shows the bank's answer for as long as it takes to read it. */
const showReason = (text?: string) => showToast(text || '提交失败，请稍后再试', { duration: 3000 })

/** Hands the application to the bank, which then sends a code or pays in a small amount, and confirms it with what came. */
export function useBank({ kind, baseFormData, papers, subMerchantNo, form, arrived }: Application) {
  const page = usePage()
  const countdown = useCountdown()
  const isEnterprise = kind === MerchantKind.enterprise
  const first = isEnterprise ? '发送验资额' : '发送验证码'
  const verification = ref(first)

  /** The application with its papers, as the bank gets it. */
  const written = computed((): BaseFormData => ({
    ...baseFormData.value,
    corporateCardFront: papers.cardFront,
    corporateCardOpposite: papers.cardOpposite,
    ...kind !== MerchantKind.person && { businessLicenseAddress: changeImageValue([papers.businessLicense]) },
    ...isEnterprise && { controllerCertFront: changeImageValue([papers.ownerFront]), controllerCertOpposite: changeImageValue([papers.ownerOpposite]) },
  }))
  /** what the bank has */
  const sent = ref<BaseFormData>()
  watch(form.value, loaded => {
    if (loaded?.stored) sent.value = written.value
  })
  // A code confirms what went out with it. What was corrected since needs another one, at once
  const isOutdated = computed(() => !!sent.value && JSON.stringify(sent.value) !== JSON.stringify(written.value))
  const left = computed(() => (isOutdated.value ? undefined : countdown.left.value))

  const send = useAction(async (typed: Pick<BaseFormData, 'RandomAmount'> = {}) => {
    const application = written.value
    const reply = bankMessage(await payAdd({ ...application, ...typed }))?.TrxResponse
    if (!bankAgrees(reply)) return showReason(reply?.ErrorMessage)
    sent.value = application
    subMerchantNo.value = reply?.SubMerId ?? ''
    // The first number shows a second after the answer
    countdown.start([0, ...countDown(120, 1)], () => (verification.value = isEnterprise ? '重新获取' : first))
  }, 5000)

  const confirm = useAction(async (proof: { verificationCode: string; randomAmount?: string }) => {
    const { businessLicense, cardFront, cardOpposite, evidence } = papers
    const done = showLoading('加载中')
    const message = bankMessage(await merchantSynchronousConfirm({
      subMerId: subMerchantNo.value,
      account: baseFormData.value.account,
      ...proof,
      certificateMap: { CardFront: cardFront, CardOpposite: cardOpposite, ...(kind === MerchantKind.person ? { Evidence: evidence } : { BusinessLicense: businessLicense }) },
    }).finally(done))
    if (!bankAgrees(message) && !bankAgrees(message?.TrxResponse)) return showReason(message?.ErrorMessage)
    arrived?.()
    showToast('提交成功', { icon: 'success', duration: 2000 })
    await page.wait(1000)
    page.reLaunch('/pages/mine/mine')
  }, 8000)

  return {
    send: (typed?: Pick<BaseFormData, 'RandomAmount'>) => left.value === undefined ? send(typed) : undefined,
    isOutdated,
    /** what stands beside the phone number: the way to send, or the seconds until it opens again */
    label: computed(() => left.value ? ` 再次获取（${left.value}）  ` : verification.value),
    counts: computed(() => !!left.value),
    confirm,
  }
}

export type Bank = ReturnType<typeof useBank>

/** Has new pictures of papers read when the person asks for it. What was replaced in the meantime fills nothing. */
export function useReading(pictures: () => Record<string, string>, fill: (read: Recognition) => void) {
  /** a picture has come that nobody has read */
  const unread = ref(false)
  const isThere = () => Object.values(pictures()).every(Boolean)
  const checkAuth = useAction(async () => {
    const sent = pictures()
    unread.value = false
    const paths = Object.fromEntries(Object.entries(sent).map(([field, address]) => [field, changeImageValue([address])]))
    const read = await AuthenticatedIdCard(paths).catch(error => {
      unread.value = error instanceof Failed
      throw error
    })
    if (Object.entries(pictures()).every(([field, address]) => sent[field] === address)) fill(read)
  })
  return { unread, canRead: computed(() => unread.value && isThere()), checkAuth }
}

export type Reading = ReturnType<typeof useReading>

/** The names of banks that a form offers. */
export function useBankNames() {
  const names = ref<string[]>([])
  void useBeside(async () => {
    names.value = (await getDictItems({ key: 'BankName' })).flatMap(({ label }) => label ?? [])
  })()
  return names
}

/** Says what is missing first, if anything. */
export function complains(faults: [isMissing: unknown, text: string][]) {
  const fault = faults.find(([isMissing]) => isMissing)
  if (fault) showToast(fault[1])
  return !!fault
}
