import { createContext, use, useMemo, type ReactNode } from 'react'
import type { PerpsUniverseItem } from '@background/states/atoms'
import { KelvraLocalError } from '@shared/errors'
import type { FormattedAssetCtx } from '@shared/perps/assets'
import { usePerpsAssetCtx } from '../../hooks/usePerpsAssetCtx'

export type SelectorToken = Pick<PerpsUniverseItem, 'name' | 'maxLeverage' | 'assetId'>

type TokenSelectorRow = {
  token: SelectorToken
  assetCtx: FormattedAssetCtx
  /** Nothing is known of any market yet. */
  isLoading: boolean
  /** Without a price the other figures say nothing. */
  hasPrice: boolean
}

const RowContext = createContext<TokenSelectorRow | undefined>(undefined)

export function useTokenSelectorRow(): TokenSelectorRow {
  const row = use(RowContext)
  if (!row) throw new KelvraLocalError('A cell needs a row of the token selector around it')
  return row
}

type TokenSelectorRowProviderProps = {
  token: SelectorToken
  /** No figures will come. */
  isOffline: boolean
  children: ReactNode
}

/** Gives a market and its figures to the cells of its row. */
export function TokenSelectorRowProvider({ token, isOffline, children }: TokenSelectorRowProviderProps) {
  const { assetCtx, isLoading } = usePerpsAssetCtx({ assetId: token.assetId })
  const row = useMemo(
    () => ({
      token,
      assetCtx,
      isLoading: isLoading && !isOffline,
      hasPrice: Number(assetCtx.markPrice) > 0,
    }),
    [token, assetCtx, isLoading, isOffline],
  )
  return <RowContext value={row}>{children}</RowContext>
}
