/*
 * Shows an allowance as an asset line and, where permitted, lets the user change it. A press opens
 * the editor with the present values, and what is submitted there goes straight to onEdit. No
 * allowance is kept here: a new one appears once the caller passes a new record.
 */
import { useIntl } from 'react-intl'
import { showApproveEditor } from '@kit/components/ApproveEditor/showApproveEditor'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { nameToken } from '@shared/tokens/nameToken'
import type { TxDisplayApprove } from '@shared/types/txDisplay'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { SignatureAssetDetailItem } from './SignatureAssetDetailItem'

type TokenApprovalProps = {
  component: TxDisplayApprove
  /**
   * Counts only if the record doesn't say.
   */
  showNetwork?: boolean
  /** Writes another allowance into the transactions. Without it, the approval is as it is. */
  onEdit?: (approval: TokenApproveInfo) => unknown
}

/** How much of a token somebody may move. */
export function TokenApproval({ component, showNetwork, onEdit }: TokenApprovalProps) {
  const { label, token, amountParsed, isInfiniteAmount, isEditable, balanceParsed, networkId } = component
  const { symbol, address, decimals, logoURI, networkId: tokenNetworkId } = token.info
  const { formatMessage } = useIntl()
  // Stays true while the transactions are being decoded. An editable approval then shows a
  // placeholder, as its amount may be about to change.
  const [{ isBuildingDecodedTxs }] = useDecodedTxsAtom()

  // Does nothing during decoding, so the editor can't open on an allowance that is being replaced.
  // Zero decimals are valid and pass the check below; only a missing count is refused.
  const edit = () => {
    if (isBuildingDecodedTxs || !onEdit) return
    // Without them, another amount would be approved than the one that is typed.
    if (decimals == null) throw new KelvraLocalError('token decimals is required.')
    showApproveEditor({
      allowance: amountParsed,
      isUnlimited: isInfiniteAmount,
      tokenDecimals: decimals,
      tokenSymbol: nameToken({ networkId: networkId ?? tokenNetworkId, address, symbol }),
      balanceParsed,
      onSubmit: onEdit,
    })
  }
  return (
    <SignatureAssetDetailItem
      label={label}
      amount={
        isInfiniteAmount
          ? formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })
          : toDecimal(amountParsed).toFixed()
      }
      symbol={symbol}
      tokenAddress={address}
      image={logoURI}
      networkId={networkId ?? tokenNetworkId}
      showNetwork={component.showNetwork ?? showNetwork}
      isLoading={onEdit !== undefined && isBuildingDecodedTxs}
      onEdit={isEditable && onEdit ? edit : undefined}
    />
  )
}
