import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { XStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { openUrlExternal } from '@shared/links/openUrl'
import { IMPL_SOL } from '@shared/networks/chainImpls'
import { fallbackWallets } from './fallbackWallets'
import { WalletConnectItem } from './WalletConnectItem'
import { WalletItem } from './WalletItem'
import { WalletItemView } from './WalletItemView'

/** Wallets of this browser, those that it could have, and the way to any other. */
export function ExternalWalletList({ impl }: { impl?: string }) {
  const { result: listed } = usePromiseResult(
    () => backgroundApiProxy.serviceDappSide.listAllWallets({ impls: impl ? [impl] : [] }),
    [impl],
  )
  const wallets = (listed?.wallets[impl ?? '--'] ?? []).filter(
    ({ name = '', connectionInfo }) => !connectionInfo.evmInjected && !/kelvra/i.test(name),
  )
  const missing = fallbackWallets.filter(
    ({ detectKeywords }) =>
      !wallets.some(({ name = '' }) => detectKeywords.some((word) => name.toLowerCase().includes(word))),
  )
  return (
    <XStack flexWrap="wrap" m="$-1.5">
      {wallets.map(({ icon, ...wallet }) => (
        <WalletItem
          key={wallet.name}
          {...wallet}
          logo={icon}
          networkType={impl === IMPL_SOL ? 'SOL' : 'EVM'}
        />
      ))}
      {missing.map(({ key, name, logo, networkType, storeUrl }) => (
        <WalletItemView
          key={key}
          name={name}
          logo={logo}
          networkType={networkType}
          onPress={() => openUrlExternal(storeUrl)}
        />
      ))}
      <WalletConnectItem impl={impl} />
    </XStack>
  )
}
