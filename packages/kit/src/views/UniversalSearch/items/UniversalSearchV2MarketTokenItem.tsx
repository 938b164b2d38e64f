/*
 * Draws the row of a token that is known by its network and contract: icon, cleaned symbol, short
 * address, market figures and price. The address with its copy button and the figures are
 * components of their own, which are exported too and need nothing but plain strings. Liquidity
 * and volume stay strings up to the formatter and are turned into numbers only to see whether they
 * are above zero.
 */
import { useIntl } from 'react-intl'
import {
  IconButton,
  NumberSizeableText,
  SizableText,
  useClipboard,
  useMedia,
  XStack,
} from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ECopyFrom } from '@shared/logger/scopes/dexEnums'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { PriceColumn } from './PriceColumn'

/**
 * Shows the address shortened, with a button that copies it in full. Without an address nothing is
 * drawn, but the hooks have to run before that return, since React needs the same hooks in every
 * render.
 */
export function ContractAddress({ address, networkId }: Pick<MarketTokenDetail, 'address' | 'networkId'>) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  if (!address) return null
  // The log entry is written before the copying starts, so it records the press and not whether
  // the copying succeeded.
  const copy = () => {
    defaultLogger.dex.actions.dexCopyCA({ copyFrom: ECopyFrom.Search, copiedContent: address })
    void copyText(address)
  }
  return (
    <XStack alignItems="center" gap="$1">
      <Address isShort address={address} networkId={networkId} />
      <IconButton
        icon="Copy3Outline"
        variant="tertiary"
        size="small"
        my="$-1"
        title={formatMessage({ id: ETranslations.global_copy_token_contract })}
        onPress={copy}
      />
    </XStack>
  )
}

/**
 * The label is the React key as well, so no two figures in a list may share one.
 */
type Figure = { label: ETranslations; value: string }

/**
 * Returns the figures side by side without a box around them; laying them out is up to the parent.
 * On a wide screen a liquidity of 1200 and a volume of 300 give two figures with a dot between
 * them, while a liquidity of 0 leaves the volume alone, without a dot.
 */
export function MarketTokenLiquidity({ liquidity, volume24h }: { liquidity: string; volume24h: string }) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  const currency = useCurrencySymbol()
  const isThere = (value: string) => toDecimalOr(0, value).gt(0)
  const figures: Figure[] = []
  if (isThere(liquidity)) {
    figures.push({ label: ETranslations.dexmarket_search_result_liq, value: liquidity })
  }
  // The second figure also needs a screen wider than `md`; on smaller ones the liquidity stands
  // alone.
  if (gtMd && isThere(volume24h)) {
    figures.push({ label: ETranslations.dexmarket_search_result_vol, value: volume24h })
  }
  const look = { size: '$bodySm', color: '$textSubdued' } as const
  // The index counts the figures that are shown, not those that were given, so the first one never
  // starts with a dot.
  return figures.map(({ label, value }, index) => (
    <XStack key={label} gap="$1">
      {index > 0 && <SizableText {...look}>•</SizableText>}
      <SizableText {...look}>{formatMessage({ id: label })}</SizableText>
      <NumberSizeableText {...look} formatter="marketCap" formatterOptions={{ currency, capAtMaxT: true }}>
        {value}
      </NumberSizeableText>
    </XStack>
  ))
}

type UniversalSearchV2MarketTokenItemProps = { token: MarketTokenDetail; onPress: () => void }

export function UniversalSearchV2MarketTokenItem({ token, onPress }: UniversalSearchV2MarketTokenItemProps) {
  // Liquidity and volume that are missing become '0', which `MarketTokenLiquidity` leaves out.
  // Where the address is empty, the name takes its place in the subtitle.
  const { address, networkId, isNative, symbol, name, logoUrl, liquidity = '0' } = token
  return (
    <ListItem
      renderAvatar={
        <Token
          tokenImageUri={logoUrl}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          showNetworkIcon
        />
      }
      title={cleanTokenSymbol(symbol)}
      titleProps={{ numberOfLines: 1, maxWidth: '100%' }}
      subtitle={
        <>
          {address ? (
            <ContractAddress address={address} networkId={networkId} />
          ) : (
            <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} maxWidth="100%">
              {name}
            </SizableText>
          )}
          <XStack flexWrap="wrap" gap="$1">
            <MarketTokenLiquidity liquidity={liquidity} volume24h={token.volume24h ?? '0'} />
          </XStack>
        </>
      }
      onPress={onPress}
    >
      <PriceColumn price={token.price} change={token.priceChange24hPercent} />
    </ListItem>
  )
}
