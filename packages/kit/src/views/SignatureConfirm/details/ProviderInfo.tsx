import { useIntl } from 'react-intl'
import { Image, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** Who carries out the order. */
const readProvider = ({ stakingInfo, swapInfo }: UnsignedTx) => {
  if (stakingInfo) return { name: stakingInfo.protocol, logo: stakingInfo.protocolLogoURI }
  const provider = swapInfo?.swapBuildResData.result.info
  return provider && { name: provider.providerName, logo: provider.providerLogo }
}

/** Names the provider of an earn order or a swap. */
export function ProviderInfo({ unsignedTxs }: { unsignedTxs: UnsignedTx[] }) {
  const { formatMessage } = useIntl()
  const provider = unsignedTxs.map(readProvider).find((found) => found !== undefined)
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
