import type { App } from 'vue'
import { skJGPush } from '@/device/notify'
import { appJumpMiniPro } from '@/device/wechat'
import { navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/kit'
import { useStore } from '@/store'
import * as mediaAPI from '@/utils/media'

/** Functions that all templates can use without an import. Scripts import them from their modules. */
const properties = {
  $tab: { reLaunch, switchTab, redirectTo, navigateTo, navigateBack },
  $mediaAPI: mediaAPI,
  $skJGPush: skJGPush,
  $appJumpMiniPro: appJumpMiniPro,
}

declare module 'vue' {
  interface ComponentCustomProperties extends Readonly<typeof properties> {
    readonly $store: ReturnType<typeof useStore>
  }
}

export function installAppWide(app: App) {
  Object.assign(app.config.globalProperties, properties, { $store: useStore() })
}
