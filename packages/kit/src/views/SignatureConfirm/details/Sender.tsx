/*
 * Draws the signing account on one summary line, by its name in the wallet, its short address or
 * both.
 */
import { Address } from '@kit/components/Address/Address'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { SignatureConfirmItem } from './SignatureConfirmItem'
import { SummaryLine } from './SummaryLine'

/** The account that signs, as the user calls it. */
export function Sender({
  component,
  networkId,
  accountId,
}: {
  component: TxDisplayAddress
  networkId: string
  accountId?: string
}) {
  // The address is left out only if the record asks for the name and there is one. Without a name
  // it is shown even then, so the line always identifies the account.
  const { label, address, showAccountName } = component
  const { walletAccountName } = useAddressNames({ address, networkId, accountId })
  return (
    <SummaryLine label={label}>
      {walletAccountName && (
        <SignatureConfirmItem.Value numberOfLines={3} flexShrink={1}>
          {walletAccountName}
        </SignatureConfirmItem.Value>
      )}
      {!(showAccountName && walletAccountName) && (
        <Address isShort address={address} networkId={networkId} flexShrink={0} />
      )}
    </SummaryLine>
  )
}
