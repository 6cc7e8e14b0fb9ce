/*
 * Checks whether an item takes orders, given its sale state and its owner's licence, and how a
 * product's specifications are sorted and get their initial quantity.
 */
import { expect, it } from 'vitest'
import { takesOrders } from './details'
import { byPrice, type Specification, startingCount } from './supply'

// Of the licence states only 0 blocks a machine, so an unknown one passes.
it.each([
  ['a product without a state', {}, true],
  ['a product on sale', { productStatus: 3 }, true],
  ['a product taken off sale', { productStatus: 2 }, false],
  ['a sold-out product', { productStatus: 6 }, false],
  ['a machine whose owner has a licence', { machineSort: 1, licenseStatus: 1 }, true],
  ['a machine whose owner\'s licence is unknown', { machineSort: 1, licenseStatus: undefined }, true],
  ['a machine whose owner has none', { machineSort: 1, licenseStatus: 0 }, false],
  ['a drone, which needs none', { machineSort: 2, licenseStatus: 0 }, true],
])('%s (%o) can be ordered: %s', (_, item, may) => expect(takesOrders(item)).toBe(may))

it('specifications are sorted by price, and the initial quantity is 0 if the stock is too small', () => {
  const form = (specificationUnitPrice: string, startingSalesQuantity: string | undefined, currentInventory: string) =>
    ({ specificationUnitPrice, startingSalesQuantity, currentInventory }) as unknown as Specification
  const forms = byPrice([form('12.5', '2', '10'), form('3', '10', '4'), form('100', '9', '9'), form('101', undefined, '5'), form('102', undefined, '0')])
  // As text, "100" would come before "12.5" and "3"; the expected order is numeric.
  expect(forms.map(one => one.specificationUnitPrice)).toEqual(['3', '12.5', '100', '101', '102'])
  // A stock of 4 can't cover a start of 10, which gives 0. A missing start counts as 1, but gives
  // 0 without stock.
  expect(forms.map(startingCount)).toEqual([0, 2, 9, 1, 0])
})
