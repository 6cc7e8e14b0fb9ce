import { createApp } from 'vue'
import deviceMap from './deviceMap.vue'

createApp(deviceMap).mount(document.body)
