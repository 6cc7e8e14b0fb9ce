import { ref } from 'vue'
import { getAppPackageByType } from '@/api/appModule'
import { config } from '@/config'
import { storedUrls } from '@/utils/stored'

/** URL of the installation package; empty without a package, or if the path points outside of the file bucket. */
export function packageLink(path?: string) {
  const [link = ''] = storedUrls(path)
  return URL.canParse(link) && new URL(link).origin === new URL(config.baseURL1).origin ? link : ''
}

/** Checks whether the server has a newer version of the app. The update dialog can't be closed. */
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
