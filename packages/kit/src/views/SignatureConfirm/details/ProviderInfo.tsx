/*
 * Shows name and logo of the service behind an earn order or a swap, and nothing if there is none.
 * Each unsigned transaction is asked for its provider, with the decoded ones as a check on what an
 * earn order claims.
 */
import { useIntl } from 'react-intl'
import { hasEarnOrder } from '@chains/display'
import { Image, XStack } from '@components/index'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** Who carries out the order. */
const readProvider = ({ stakingInfo, swapInfo }: UnsignedTx, decodedTxs: DecodedTx[]) => {
  // With its good name beside it, a payment to somebody else would pass for the order.
  if (stakingInfo && !hasEarnOrder(decodedTxs)) return undefined
  // Staking details win over those of a swap if a transaction has both.
  if (stakingInfo) return { name: stakingInfo.protocol, logo: stakingInfo.protocolLogoURI }
  // Without swap details this is undefined, and the search goes on to the next transaction.
  const provider = swapInfo?.swapBuildResData.result.info
  return provider && { name: provider.providerName, logo: provider.providerLogo }
}

/** Names the provider of an earn order or a swap. */
export function ProviderInfo({ unsignedTxs }: { unsignedTxs: UnsignedTx[] }) {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  // One provider stands for the whole batch: if an approval without either kind of details
  // precedes the swap, it is passed over and the swap's provider is found.
  const provider = unsignedTxs.map((tx) => readProvider(tx, decodedTxs)).find((found) => found !== undefined)
  if (!provider) return null
  return (
    <SignatureConfirmItem>
      <SignatureConfirmItem.Label>
        {formatMessage({ id: ETranslations.swap_history_detail_provider })}
      </SignatureConfirmItem.Label>
      <XStack alignItems="center" gap="$2">
        <Image src={provider.logo} size="$5" borderRadius="$1" />
        <SignatureConfirmItem.Value>{provider.name}</SignatureConfirmItem.Value>
      </XStack>
    </SignatureConfirmItem>
  )
}
