import { test } from './journey'

test('a page can be left while its map is still zooming', async ({ app, page }) => {
  await app.setOutcome('position', { longitude: 115.502182, latitude: 35.230522 })
  await app.start('/pages/positioningAddress/positioningAddress')
  const map = app.top.locator('.map-view')
  await map.locator('.marker').waitFor()
  await map.evaluate(async element => {
    // The map starts at its closest zoom, so zoom out: a double click with the shift key
    element.firstElementChild!.dispatchEvent(new MouseEvent('dblclick', { bubbles: true, shiftKey: true, clientX: 180, clientY: 150 }))
    while (!element.querySelector('.leaflet-zoom-anim')) await new Promise(requestAnimationFrame)
    location.hash = '#/pages/secondaryPage/nearbyAddress/nearbyAddress'
  })
  await map.waitFor({ state: 'detached' })
  // Errors of the removed map's zoom animation would appear within this time
  await page.waitForTimeout(1200)
})
