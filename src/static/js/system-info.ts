import { statusBarHeight, windowSize } from '@/device/screen'

/** The screen's measures in layout units, of which the window is always 750 wide. Every page may count on them, though none asks at present. */
export function systemInfo() {
  const { width, height } = windowSize()
  const scaleFactor = 750 / width
  return {
    scaleFactor,
    windowHeight: height * scaleFactor,
    windowWidth: width * scaleFactor,
    statusBarHeight: statusBarHeight() * scaleFactor,
  }
}
