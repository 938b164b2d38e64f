/*
 * Shows token rows in their list and selector forms, fed from a store that is filled here instead
 * of by a wallet. The rows get a token as a prop, while its value comes from the store's map under
 * the token's $key. One token is marked as being created and has no value. The store has to be
 * filled before the rows render, which happens as the module loads.
 */
import { createStore } from 'jotai'
import { useMedia, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { CreateAccountView } from '@kit/components/TokenListView/CreateAccountView'
import { TokenRowView } from '@kit/components/TokenListView/TokenRowView'
import {
  createAccountStateAtom,
  ProviderJotaiContextTokenList,
  tokenListMapAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'
import { Layout } from '@components/gallery/Layout'

const { eth, polygon, arbitrum } = presetNetworksMap

const createToken = (symbol: string, name: string, networkId: string): AccountToken => ({
  $key: `${networkId}_${symbol}`,
  address: symbol,
  networkId,
  name,
  symbol,
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
})

/**
 * Used three times: as the last row, as the token under creation in the store, and for the create
 * view below. Sharing one object keeps their keys equal.
 */
const creating = createToken('NEW', 'Not counted yet', eth.id)
const tokens = [
  { ...createToken('ETH', 'Ether', eth.id), address: '', isNative: true },
  createToken('USDX', 'Example Dollar', arbitrum.id),
  createToken('DUST', 'A token with a rather long name of its own', polygon.id),
  // Only goes by the name of a well-known one.
  { ...createToken('USDC', 'USD Coin', eth.id), address: '0x5fbdb2315678afecb367f032d93f642f64180aa3' },
  creating,
]
/**
 * The fiat value is derived, so it can't drift from balance and price: "12500.5" at a price of 1
 * gives "12500.5".
 */
const createValue = (balanceParsed: string, price: number, price24h: number): AccountTokenValue => ({
  balance: '0',
  balanceParsed,
  price,
  price24h,
  fiatValue: String(Number(balanceParsed) * price),
})
/**
 * Matched to the tokens by position, so the order counts. With three values for five tokens, the
 * last two have none and show how a row looks without one.
 */
const values = [
  createValue('1.2345', 3241.08, 2.31),
  createValue('12500.5', 1, 0),
  createValue('0.00000012', 0.0000451, -12.4),
]

/**
 * Made once for the module, so its contents outlast the demo when the page is closed and opened
 * again.
 */
const store = createStore()
store.set(tokenListMapAtom(), Object.fromEntries(values.map((value, at) => [tokens[at]?.$key, value])))
store.set(createAccountStateAtom(), { isCreating: true, token: creating })

/**
 * The first list switches to the table layout on wide screens, while the second stays in selector
 * form. Both use the same keys, which is fine because they have different parents.
 */
function Demo() {
  const { gtMd } = useMedia()
  return (
    <ProviderJotaiContextTokenList store={store}>
      <YStack mx={-20} gap="$5">
        <YStack>
          {tokens.map((token) => (
            <ListItem key={token.$key} onPress={() => undefined}>
              <TokenRowView token={token} tableLayout={gtMd} isAllNetworks showNetworkIcon />
            </ListItem>
          ))}
        </YStack>
        <YStack>
          {tokens.map((token) => (
            <ListItem key={token.$key} onPress={() => undefined}>
              <TokenRowView token={token} isTokenSelector isAllNetworks showNetworkIcon />
            </ListItem>
          ))}
          <ListItem title="NEW">
            <CreateAccountView $key={creating.$key} networkId={creating.networkId} />
          </ListItem>
        </YStack>
      </YStack>
    </ProviderJotaiContextTokenList>
  )
}

const TokenRowsStory = () => (
  <Layout
    componentName="TokenRows"
    getFilePath={() => 'packages/kit/src/gallery/stories/TokenRows.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default TokenRowsStory
