import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { readFields } from '@shared/helpers/readFields'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TxDisplayComponent } from '@shared/types/txDisplay'

const { Address, Approve, Divider, Network } = EParseTxComponentType

/** Of a server's record, any part may be missing. */
function listFacts(component: unknown, networkId: string): string[] {
  const { type, address, tags, amountParsed, isInfiniteAmount, symbol, token, assets } = readFields(component)
  if (Array.isArray(assets)) return assets.flatMap((asset) => listFacts(asset, networkId))
  if (type === Address) {
    const names = Array.isArray(tags) ? tags.map((tag) => String(readFields(tag).name)) : []
    return [foldAddressCase({ networkId, address: String(address) }), ...names]
  }
  if (amountParsed === undefined) return [JSON.stringify(component)]
  const amount = isInfiniteAmount ? '' : toDecimal(String(amountParsed)).abs().toFixed()
  return [`${amount} ${symbol ?? readFields(readFields(token).info).symbol}`.toLowerCase()]
}

/** What a server tells of something that the wallet has read by itself: it stands beneath that, and repeats nothing. */
export function listBeneath({
  told,
  own,
  owner,
  networkId,
}: {
  told: TxDisplayComponent[]
  own: TxDisplayComponent[]
  owner: string
  networkId: string
}): TxDisplayComponent[] {
  const signer = { type: Address, address: owner }
  const shown = new Set([signer, ...own].flatMap((component) => listFacts(component, networkId)))
  const others = told.flatMap((component): TxDisplayComponent[] => {
    if (component.type === Network || component.type === Divider) return []
    if (listFacts(component, networkId).every((fact) => shown.has(fact))) return []
    // Another amount would be counted by the server's decimals.
    return [component.type === Approve ? { ...component, isEditable: false } : component]
  })
  return others.length > 0 ? [{ type: Divider }, ...others] : []
}
