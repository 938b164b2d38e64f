/*
 * Draws one row with a network's picture and name, a shortened address and a button that copies
 * the address. Both the list of a coin's contracts and the details of a pool use it, and copyFrom
 * tells the log which of them was used.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, useClipboard, XStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ECopyFrom } from '@shared/logger/scopes/dexEnums'

type MarketTokenAddressProps = {
  networkId: string
  /**
   * Only its display is shortened; the clipboard and the log receive it in full.
   */
  address: string
  /** For statistics. */
  copyFrom: ECopyFrom
}

/** A contract and the network that it stands on. */
export function MarketTokenAddress({ networkId, address, copyFrom }: MarketTokenAddressProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // The network can be undefined, in which case the name stays empty while the address can still
  // be copied.
  const network = useNetwork({ networkId })
  const copy = () => {
    // The copying is not awaited, so the log entry is written at once, whatever becomes of the
    // copy.
    void copyText(address)
    defaultLogger.dex.actions.dexCopyCA({ copyFrom, copiedContent: address })
  }
  return (
    <XStack alignItems="center" gap="$2" minHeight={44}>
      <NetworkAvatar networkId={networkId} size="$5" />
      <SizableText size="$bodyMd" flex={1} numberOfLines={1}>
        {network?.name}
      </SizableText>
      <Address isShort address={address} networkId={networkId} />
      <IconButton
        icon="Copy3Outline"
        size="small"
        variant="tertiary"
        mr="$-1"
        title={formatMessage({ id: ETranslations.global_copy_address })}
        onPress={copy}
      />
    </XStack>
  )
}
