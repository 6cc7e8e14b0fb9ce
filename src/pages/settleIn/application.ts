import { computed, reactive, ref, toRefs, watch, watchEffect } from 'vue'
import { identityList, payList } from '@/api/payment'
import { fromApplication, fromIdentity, legalPerson, MerchantKind, newApplication, type PayMerchant, SettleInState, shopOwner } from '@/domain/merchant'
import type { VerifiedIdentity } from '@/domain/identity'
import { showToast, useLoaded } from '@/kit'
import { recordsOf } from '@/kit/records'
import { globalData } from '@/store/globalData'
import { me } from '@/store/me'
import { changeSaver } from '@/utils/changes'
import { useFormDraft } from '@/utils/draft'
import { firstPicture } from '@/utils/stored'

/** The server stores some pictures by their full address and some by their path. */
const fullAddress = (picture?: string) => (/^https?:/.test(picture ?? '') ? picture : firstPicture(picture))

/**
 * Form state of an application to become a merchant. The editable forms continue the user's unfinished application;
 * the `readonly` pages show the stored one.
 */
export function useApplication(kind: MerchantKind, readonly: boolean) {
  const isPerson = kind === MerchantKind.person
  const baseFormData = ref(newApplication(kind))
  /** Pictures of the business licence, the identity cards and so on: full addresses, empty until uploaded. */
  const papers = reactive({ businessLicense: '', cardFront: '', cardOpposite: '', ownerFront: '', ownerOpposite: '', evidence: '' })
  /** New pictures whose text the server hasn't read yet. */
  const unread = reactive({ unreadLicence: false, unreadCard: false, unreadOwner: false })
  /** The code from the bank's SMS, or for an enterprise the amount that the bank has paid in. */
  const proof = ref('')
  const isSigned = ref(readonly)
  /** The bank's id of this application, and the fields that the bank has under it. */
  const subMerchantNo = ref('')
  const submitted = ref<Partial<ReturnType<typeof written>>>({})

  function fillFromIdentity(identity: VerifiedIdentity) {
    Object.assign(baseFormData.value, fromIdentity(identity), isPerson && { subMerName: identity.name })
    Object.assign(papers, { cardFront: firstPicture(identity.cardFront), cardOpposite: firstPicture(identity.cardOpposite) })
  }

  const written = () => ({ ...baseFormData.value, ...papers })
  const fieldsOf = (stored: PayMerchant) => ({
    ...fromApplication(stored, kind),
    businessLicense: firstPicture(stored.businessLicenseAddress),
    cardFront: fullAddress(stored.corporateCardFront),
    cardOpposite: fullAddress(stored.corporateCardOpposite),
    ownerFront: fullAddress(stored.controllerCertFront),
    ownerOpposite: fullAddress(stored.controllerCertOpposite),
    ...readonly && { evidence: fullAddress(stored.merchantEvidence) },
  })
  function fillIn(fields: Partial<ReturnType<typeof written>>) {
    for (const [name, value] of Object.entries(fields)) Object.assign(name in papers ? papers : baseFormData.value, { [name]: value })
    fillInOwner()
  }

  async function readStored() {
    const filter = { createBy: me.id, subMerType: kind, ...!readonly && { examineStatus: SettleInState.unconfirmed } }
    const [stored] = recordsOf<PayMerchant>(await payList(filter))
    if (stored) {
      subMerchantNo.value = stored.subMerId
      submitted.value = fieldsOf(stored)
    }
    return stored
  }
  const saveChanges = changeSaver(written)
  /** Takes over what the user has saved on another phone since, so that they see what `send` submits. It reads the form at once. */
  function submitLatest(send: () => Promise<void>) {
    const tapped: Record<string, unknown> = written()
    return saveChanges(async entered => {
      const stored = await readStored()
      return { ...entered, ...stored && fieldsOf(stored) }
    }, latest => {
      const typedSince = Object.fromEntries(Object.entries(written()).filter(([name, value]) => value !== tapped[name]))
      fillIn(latest)
      const sent = send()
      fillIn(typedSince)
      return sent
    })
  }

  const loaded = useLoaded(async () => {
    const [identities, stored] = await Promise.all([!readonly || isPerson ? identityList({ userId: me.id }) : undefined, readStored()])
    const [identity] = recordsOf<VerifiedIdentity>(identities)
    if (identity) fillFromIdentity(identity)
    if (stored) fillIn(fieldsOf(stored))
    saveChanges.noteLoaded()
    return { stored }
  })
  void loaded.load()
  // Until the bank has confirmed an application, it is a new one, which the user continues without being asked
  const clearDraft = readonly ? undefined : useFormDraft(`papers: application ${kind}`, {
    ...toRefs(baseFormData.value), ...toRefs(papers), ...toRefs(unread), proof, isSigned,
  }, loaded.value, false)
  // Not earlier: the place of the phone is no stored value that could replace a typed address
  watch(loaded.value, answer => {
    if (isPerson && !readonly && !answer?.stored) baseFormData.value.address ||= globalData.location.address
  }, { once: true, flush: 'post' })

  const isOwnerLegalPerson = computed(() => kind === MerchantKind.enterprise && baseFormData.value.frIsController === 1)
  /** If the shop's owner is the legal person, the owner's fields repeat those of the legal person, whatever the server has stored. */
  function fillInOwner() {
    if (!isOwnerLegalPerson.value) return
    for (const part of ['name', 'number', 'from', 'until', 'address'] as const) baseFormData.value[shopOwner[part]] = baseFormData.value[legalPerson[part]]
    Object.assign(papers, { ownerFront: papers.cardFront, ownerOpposite: papers.cardOpposite })
  }
  watchEffect(fillInOwner)

  function setOwnerIsLegalPerson(isSame: boolean) {
    baseFormData.value.frIsController = Number(isSame)
    if (isSame) return
    for (const field of Object.values(shopOwner)) baseFormData.value[field] = ''
    Object.assign(papers, { ownerFront: '', ownerOpposite: '' })
  }

  return {
    kind, readonly, baseFormData, papers, unread, proof, isSigned, written, subMerchantNo, submitted, readStored, isOwnerLegalPerson, setOwnerIsLegalPerson,
    loaded, submitLatest, clearDraft,
  }
}

export type Application = ReturnType<typeof useApplication>

/** Shows the message of the first check that fails. Returns whether there was one. */
export function showFirstError(checks: [hasFailed: unknown, message: string][]) {
  const failed = checks.find(([hasFailed]) => hasFailed)
  if (failed) showToast(failed[1], { duration: 2000 })
  return !!failed
}
