import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { installAppWide } from './appWide'
import { cleanNumber, enterNumber, limitText } from './controls/textFields'
import { showOwnCopy } from './device/files'
import { explainMissingCode } from './kit/missingCode'
import { simulateTouches } from './kit/mouseTouches'
import { isOutcome } from './kit/outcome'
import { watchTaps } from './kit/taps'
import './styles/app.css'
import { checkEnter } from './utils/composition'

const app = createApp(App)
app.use(createPinia())
installAppWide(app)

// Refused and failed requests are handled where they occur, so they are not logged as errors
app.config.errorHandler = error => {
  if (!isOutcome(error)) console.error(error)
}
window.addEventListener('unhandledrejection', event => {
  if (isOutcome(event.reason)) event.preventDefault()
})

window.addEventListener('vite:preloadError', ({ payload }) => void explainMissingCode(payload))

simulateTouches()
watchTaps()
document.addEventListener('focusin', limitText)
document.addEventListener('input', cleanNumber, { capture: true })
document.addEventListener('compositionend', enterNumber)
document.addEventListener('keydown', checkEnter, { capture: true })
// `error` events don't bubble
document.addEventListener('error', showOwnCopy, { capture: true })

app.mount('#app')
