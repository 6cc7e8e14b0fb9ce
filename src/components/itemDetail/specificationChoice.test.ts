/*
 * Checks that the choice follows the specification's id through a reload of the list, where an
 * index would slip to a neighbour.
 */
import { expect, test } from 'vitest'
import { nextTick, ref } from 'vue'
import type { Specification } from '@/domain/supply'
import { useSpecificationChoice } from './specificationChoice'

const specification = (id: string) => ({ id, currentInventory: 9 }) as Specification

test('the chosen specification stays chosen when the shop adds a cheaper one, and is chosen anew when the shop removes it', async () => {
  const specifications = ref(['5kg', '50kg'].map(specification))
  const { activeSpecs, isSheetOpen, openSheet } = useSpecificationChoice(specifications)
  // Position 1 is "50kg". After "1kg" is put in front, the same id sits at position 2.
  openSheet(1)
  specifications.value = ['1kg', '5kg', '50kg'].map(specification)
  // The watcher on the list runs only with the next flush.
  await nextTick()
  expect([activeSpecs.value?.id, isSheetOpen.value]).toEqual(['50kg', true])
  specifications.value = ['1kg', '5kg'].map(specification)
  await nextTick()
  expect(isSheetOpen.value).toBe(false)
})
