import type { App } from 'vue'
import { skJGPush } from '@/device/localNotifications'
import { appJumpMiniPro } from '@/device/wechat'
import { navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/kit'
import { useStore } from '@/store'
import type * as mediaAPI from '@/utils/media'

type Media = typeof mediaAPI
/** Its code is loaded with the first call, because hardly anybody needs it. */
const lateMedia = new Proxy({} as Media, {
  get: (_, name: keyof Media) => async (options: never) => (await import('@/utils/media'))[name](options),
})

/** Functions that all templates can use without an import. Scripts import them from their modules. */
const properties = {
  $tab: { reLaunch, switchTab, redirectTo, navigateTo, navigateBack },
  $mediaAPI: lateMedia,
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
