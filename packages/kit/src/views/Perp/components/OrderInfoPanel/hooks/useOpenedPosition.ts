import { useState } from 'react'
import { usePerpsActiveAccountAtom } from '@background/states/atoms'
import { usePerpsActivePositionAtom, usePerpsMarketsAtom } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'

/** The position that a dialog was opened for, as it is now; missing once it is closed. */
export function useOpenedPosition(coin: string) {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  // Another account may have a position in the same coin.
  const [owner] = useState(accountAddress ?? '')
  const [{ activePositions }] = usePerpsActivePositionAtom()
  const [markets] = usePerpsMarketsAtom()
  const market = markets.find(({ name }) => name === coin)
  const found = activePositions.find(({ position }) => position.coin === coin)?.position
  const position = accountAddress === owner ? found : undefined
  const size = toDecimal(position?.szi ?? 0)
  return {
    accountAddress: owner,
    assetId: market?.assetId,
    szDecimals: market?.szDecimals ?? 0,
    position,
    isLong: size.gte(0),
    size: size.abs(),
  }
}
