import { ref } from 'vue'
import { getAppPackageByType } from '@/api/appModule'
import { config } from '@/config'

/** The package's address: nothing when there is none, or when it would lead away from the file bucket. */
export function packageLink(path = '') {
  const link = config.baseURL1 + path
  return path && URL.canParse(link) && new URL(link).origin === new URL(config.baseURL1).origin ? link : ''
}

/** Whether the server has a newer version of the app; nobody goes on without it. */
export function useAppUpdate() {
  const offer = ref({ show: false, version: '', introduce: '', uploadLink: '' })

  async function check() {
    const newest = await getAppPackageByType({ type: 1 })
    if (!newest || !(newest.appVersionCode > config.version.code)) {
      offer.value.show = false
      return
    }
    offer.value = {
      show: true,
      version: newest.appVersion,
      introduce: newest.updateInstructions ?? '',
      uploadLink: packageLink(newest.installationPackage),
    }
  }

  return { offer, check }
}
