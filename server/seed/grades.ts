/*
 * Gives the three kinds of enterprise the same four grades, with names made from the metal and the
 * kind.
 */
import { EnterpriseKind, enterpriseKindName } from '../../src/domain/enterprise'
import type { Grade } from '../../src/domain/grade'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** kind of enterprise → its grades, the lowest first */
    grades: Map<number, Grade[]>
  }
}

/**
 * Lowest first, as the table promises. Both limits belong to the grade, so the next starts one
 * higher: 20 is still bronze, 21 is silver.
 */
const badges = [['铜牌', 'bronze', 0, 20], ['银牌', 'silver', 21, 100], ['金牌', 'gold', 101, 500], ['钻石', 'diamond', 501, 99999]] as const
const kinds = [EnterpriseKind.farmWork, EnterpriseKind.machines, EnterpriseKind.supplies]

seed('grades', () => new Map(kinds.map(kind => [kind, badges.map(([metal, picture, from, to]): Grade => ({
  gradeName: metal + enterpriseKindName(kind), levelBadge: `/badges/${picture}.svg`, minimumRequirements: from, maximumRequirements: to,
}))])))
