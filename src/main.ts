import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { installAppWide } from './appWide'
import { limitText } from './controls/textLimit'
import { showToast } from './kit'
import { isFetchingAhead } from './kit/ahead'
import { Failed, isOutcome } from './utils/outcome'
import './styles/app.css'

const app = createApp(App)
app.use(createPinia())
installAppWide(app)

// A refusal has been shown, and a failure is dealt with where it matters: neither is an error of the app
app.config.errorHandler = error => {
  if (!isOutcome(error)) console.error(error)
}
window.addEventListener('unhandledrejection', event => {
  if (isOutcome(event.reason)) event.preventDefault()
})

// Code that is fetched when it is needed fails like a request does
window.addEventListener('vite:preloadError', ({ payload }) => {
  Object.setPrototypeOf(payload, Failed.prototype)
  if (!isFetchingAhead()) showToast('暂无网络连接')
})

document.addEventListener('focusin', limitText)

// On a computer a pressed mouse is a finger
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

app.mount('#app')
