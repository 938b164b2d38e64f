/*
 * Takes a site's suggested fee into the shared fee state once the costs and the transaction are
 * there. It does so at most once for each mount.
 */
import { useLayoutEffect, useRef } from 'react'
import type { Costs } from '@kit/components/FeeEditor/loadCosts'
import { useSignatureConfirmActions, useUnsignedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { EFeeType } from '@shared/enums/fee'
import { readSuggestedFee } from './readSuggestedFee'

/** Begins with the fee that a site suggests. The user sees whose it is, and may choose another. */
export function useSuggestedFee({ costs, isFromSite }: { costs?: Costs; isFromSite: boolean }): void {
  const { current: actions } = useSignatureConfirmActions()
  const [[unsignedTx]] = useUnsignedTxsAtom()
  const isRead = useRef(false)
  useLayoutEffect(() => {
    if (!isFromSite || !costs || !unsignedTx || isRead.current) return
    // Marked before reading, so costs that load again can't overwrite what the user has chosen
    // since, even if the first reading found nothing.
    isRead.current = true
    const level = costs.estimates[0]?.levels[0]
    const fee = readSuggestedFee({ encodedTx: unsignedTx.encodedTx, level })
    if (!fee) return
    // Prices first, then the choice that refers to them.
    actions.updateCustomFee(fee)
    actions.updateSendSelectedFee({ feeType: EFeeType.Custom, presetIndex: 0, source: 'dapp' })
  }, [actions, costs, unsignedTx, isFromSite])
}
