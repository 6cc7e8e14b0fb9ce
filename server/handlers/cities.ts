/*
 * Serves city names from one fixed list, whole or filtered by a piece of the name, and remembers
 * the cities that each user picks. Picks go to the front of db.cityPicks, and the history query
 * relies on that order to return the latest six.
 */
import { onPublic } from '../core/on'
import { newId } from '../core/database'
import { allCities } from '../seed/areas'

const toRecord = (approvedName: string) => ({ approvedName })
/** The official list has this group of counties among its cities. */
const names = [...allCities.map(one => one.name), '自治区直辖县级行政区划']

onPublic('GET sys/areaCode/CityLevelCities', () => names.map(toRecord))

onPublic('GET sys/areaCode/queryByName', ({ data }) =>
  names.filter(name => name.includes((data.approvedName ?? '').trim()) && !name.startsWith('自治区直辖')).map(toRecord))

onPublic('POST receiving_address/receivingAddress/addMapHistory', ({ data, user, db }) => {
  const name = String(data.name ?? '').trim()
  if (!name || !user) return
  // Dropping the user's earlier pick of this name first moves a repeated city to the front instead
  // of listing it twice.
  db.cityPicks = db.cityPicks.filter(one => one.createBy !== user.id || one.name !== name)
  db.cityPicks.unshift({ id: newId(), name, createBy: user.id })
})

onPublic('GET receiving_address/receivingAddress/queryMapHistoryByUserId', ({ user, db }) =>
  db.cityPicks.filter(one => one.createBy === user?.id).slice(0, 6))
