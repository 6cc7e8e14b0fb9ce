import { computed, ref } from 'vue'
import { merchantSynchronousConfirm, payAdd } from '@/api/payment'
import { bankAgrees, bankMessage, type BaseFormData, MerchantKind, shopOwner } from '@/domain/merchant'
import { showLoading, showToast, useAction, usePage } from '@/kit'
import { Refused } from '@/kit/outcome'
import { numbersDown, useCountdown } from '@/utils/countdown'
import { changeImageValue } from '@/utils/tools'
import type { Application } from './application'

const showBankError = (message?: string) => showToast(message || '提交失败，请稍后再试', { duration: 3000 })

/** The bank refuses an application. The server has done its work, so the button stays locked for its time. */
class BankRefusal extends Error {}

/**
 * Submits an application to the bank in two steps. After `send` the user gets a code by SMS, or an enterprise gets a small amount
 * paid into its account. `confirm` submits the code or the amount that the user has entered.
 */
export function useBankSubmission({
  kind, baseFormData, papers, written, isOwnerLegalPerson, subMerchantNo, submitted, readStored, submitLatest, clearDraft,
}: Application) {
  const page = usePage()
  const countdown = useCountdown()
  const isEnterprise = kind === MerchantKind.enterprise
  const sendLabel = isEnterprise ? '发送验资额' : '发送验证码'
  const verification = ref(sendLabel)

  // A code confirms only what it was sent for. After a change the user can request a new code without waiting. The id comes from the server,
  // and an owner who is the legal person has no fields of their own
  const isOutdated = computed(() => {
    const now: Record<string, unknown> = written()
    const ignored = ['id', 'evidence', ...isOwnerLegalPerson.value ? ['ownerFront', 'ownerOpposite', ...Object.values(shopOwner)] : []]
    return Object.entries(submitted.value).some(([name, value]) => !ignored.includes(name) && value !== now[name])
  })
  const secondsLeft = computed(() => (isOutdated.value ? undefined : countdown.left.value))

  const send = useAction((typed: Pick<BaseFormData, 'RandomAmount'> = {}) => submitLatest(async () => {
    const form = written()
    const formerNo = subMerchantNo.value
    // Unknown until the answer comes
    subMerchantNo.value = ''
    const reply = bankMessage(await payAdd({
      ...baseFormData.value,
      corporateCardFront: papers.cardFront,
      corporateCardOpposite: papers.cardOpposite,
      ...kind !== MerchantKind.person && { businessLicenseAddress: changeImageValue([papers.businessLicense]) },
      ...isEnterprise && { controllerCertFront: changeImageValue([papers.ownerFront]), controllerCertOpposite: changeImageValue([papers.ownerOpposite]) },
      ...typed,
    }))?.TrxResponse
    if (!bankAgrees(reply)) {
      if (reply) subMerchantNo.value = formerNo
      throw new BankRefusal(reply?.ErrorMessage)
    }
    submitted.value = form
    clearDraft?.noteSaved()
    subMerchantNo.value = reply?.SubMerId ?? ''
    // 0 keeps the old label for the first second
    countdown.start([0, ...numbersDown(120, 1)], () => (verification.value = isEnterprise ? '重新获取' : sendLabel))
  }).catch(error => {
    if (!(error instanceof BankRefusal)) throw error
    showBankError(error.message)
  }), 5000)

  const confirm = useAction(async (proof: { verificationCode: string; randomAmount?: string }) => {
    // The answer to `send` may have got lost. Otherwise the form is compared with what was sent, as the server may store it in another way
    if (!subMerchantNo.value) await readStored()
    if (isOutdated.value) {
      showToast(`信息已修改，请重新${sendLabel}`)
      throw new Refused('Changed since the code was sent')
    }
    const { businessLicense, cardFront, cardOpposite, evidence } = papers
    const hideLoading = showLoading('加载中')
    const message = bankMessage(await merchantSynchronousConfirm({
      subMerId: subMerchantNo.value,
      account: baseFormData.value.account,
      ...proof,
      certificateMap: { CardFront: cardFront, CardOpposite: cardOpposite, ...(kind === MerchantKind.person ? { Evidence: evidence } : { BusinessLicense: businessLicense }) },
    }).finally(hideLoading))
    if (!bankAgrees(message) && !bankAgrees(message?.TrxResponse)) return showBankError(message?.ErrorMessage)
    clearDraft?.()
    showToast('提交成功', { icon: 'success', duration: 2000 })
    await page.wait(1000)
    page.reLaunch('/pages/mine/mine')
  }, 8000)

  return {
    send: (typed?: Pick<BaseFormData, 'RandomAmount'>) => secondsLeft.value === undefined ? send(typed) : undefined,
    label: computed(() => secondsLeft.value ? ` 再次获取（${secondsLeft.value}）  ` : verification.value),
    isCountingDown: computed(() => !!secondsLeft.value),
    confirm,
  }
}

export type BankSubmission = ReturnType<typeof useBankSubmission>
