import type { ColorToken } from '@components/index'
import type { TokenSecurityData, TokenSecurityItem } from '@shared/types/marketToken'

type SecurityStatus = TokenSecurityItem['riskType'] | null

type Counts = [status: SecurityStatus, riskCount: number, cautionCount: number]

/** Without a single check there is no status: nobody looked. */
export function analyzeSecurityData(data: TokenSecurityData | null | undefined) {
  const items = Object.values(data ?? {})
  const countOf = (riskType: string) => items.filter((item) => item.riskType === riskType).length
  const riskCount = countOf('risk')
  const cautionCount = countOf('caution')
  const found = riskCount > 0 ? 'risk' : cautionCount > 0 ? 'caution' : 'safe'
  const status: SecurityStatus = items.length > 0 ? found : null
  return { status, riskCount, cautionCount }
}

export const formatSecurityData = (data: TokenSecurityData | null | undefined) =>
  Object.entries(data ?? {}).map(([key, { content, value, riskType }]) => ({
    key,
    label: content,
    value,
    riskType,
  }))

const colors = { risk: '$iconCritical', caution: '$iconCaution', safe: '$iconSuccess' } as const

/** Counts what made it this status. */
export function getSecurityDisplayInfo(...[status, riskCount, cautionCount]: Counts) {
  const color: ColorToken = colors[status ?? 'safe']
  return { color, count: status === 'risk' ? riskCount : status === 'caution' ? cautionCount : 0 }
}

/** Counts all that was found. */
export function getTotalSecurityDisplayInfo(...[status, riskCount, cautionCount]: Counts) {
  const color: ColorToken = colors[status ?? 'safe']
  return { color, count: status === 'risk' || status === 'caution' ? riskCount + cautionCount : 0 }
}
