import { useMemo } from 'react'
import { assetCtxOf, useHasAssetCtxsAtom } from '@kit/states/jotai/contexts/perps'
import { formatAssetCtx } from '@shared/perps/assets'

/** A market's figures; all are 0 where nothing is known. */
export function usePerpsAssetCtx({ assetId }: { assetId: number }) {
  const [ctx] = assetCtxOf(assetId).use()
  const [hasAny] = useHasAssetCtxsAtom()
  return { assetCtx: useMemo(() => formatAssetCtx(ctx), [ctx]), isLoading: !hasAny }
}
