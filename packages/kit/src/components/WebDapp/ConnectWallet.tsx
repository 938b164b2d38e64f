import { useId } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText, XStack, YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { ConnectWalletParams } from '@shared/routes'
import { WalletConnectItem } from './WalletConnectItem'
import { WalletItem } from './WalletItem'

/** The wallets elsewhere that can be connected, as tiles. */
export function ConnectWallet({ impl, title }: NonNullable<ConnectWalletParams>) {
  const titleId = useId()
  const { result: listed } = usePromiseResult(
    () => backgroundApiProxy.serviceDappSide.listAllWallets({ impls: impl ? [impl] : [] }),
    [impl],
  )
  return (
    <YStack gap="$2">
      {title && (
        <SizableText id={titleId} role="heading" aria-level={2} size="$headingSm" color="$textSubdued">
          {title}
        </SizableText>
      )}
      <XStack role="group" aria-labelledby={title && titleId} flexWrap="wrap" m="$-1.5">
        <WalletConnectItem impl={impl} />
        {listed?.wallets[impl ?? '--']?.map(({ icon, ...wallet }) => (
          <WalletItem key={wallet.name} {...wallet} logo={icon} />
        ))}
      </XStack>
    </YStack>
  )
}
