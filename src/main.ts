import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { installAppWide } from './appWide'
import { isOutcome } from './utils/outcome'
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

// On a computer a pressed mouse is a finger
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

app.mount('#app')
