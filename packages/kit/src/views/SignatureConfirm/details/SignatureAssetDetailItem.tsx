/*
 * Lays out one asset: its image, the amount with sign and symbol, and below them the lines for an
 * NFT and the network. The callers in Assets and TokenApproval turn their records into these
 * props, so the layout knows nothing of records. If onEdit is given, the amount becomes a button
 * with a pencil, and its spoken label repeats the amount that is seen.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { TokenAmount } from '@kit/components/TokenAmount/TokenAmount'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ENFTType } from '@shared/enums/nftType'
import { ETransferDirection } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { SignatureConfirmItem } from './SignatureConfirmItem'

export type SignatureAssetDetailItemProps = {
  label: string
  /**
   * For an asset in a list that already has a label of its own.
   */
  hideLabel?: boolean
  /** In token units, or a word. */
  amount?: string
  /**
   * For an NFT, this is shown only if it has no name.
   */
  symbol?: string
  /** Its contract. Empty for a native coin. */
  tokenAddress?: string
  isNative?: boolean
  /** Of an NFT. */
  name?: string
  image?: string
  isNFT?: boolean
  NFTType?: ENFTType
  /**
   * Shown as "#12" for "12", in place of the line that names the kind of NFT.
   */
  itemId?: string
  networkId?: string
  /**
   * Adds both the small icon on the image and the line with the network's name.
   */
  showNetwork?: boolean
  /**
   * Without it, the amount has no sign.
   */
  transferDirection?: ETransferDirection
  isSmallSize?: boolean
  /**
   * Puts a placeholder where the amount would be. The button goes with it, so nothing can be
   * edited meanwhile.
   */
  isLoading?: boolean
  /**
   * Its presence alone makes the amount a button, so leave it undefined for what can't be changed.
   */
  onEdit?: () => unknown
}

/**
 * The minus is only for show: amounts are passed on as they come, and the sign goes beside them.
 */
const signs = { [ETransferDirection.In]: '+', [ETransferDirection.Out]: '-' } as const

/** One asset with its whole amount. */
export function SignatureAssetDetailItem(props: SignatureAssetDetailItemProps) {
  const { label, hideLabel, symbol, name, image, isNFT = false, NFTType, networkId, ...others } = props
  const { tokenAddress, isNative, itemId, ...look } = others
  const { showNetwork, transferDirection, isSmallSize, isLoading, onEdit } = look
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  // There is only one of each of these.
  const amount = NFTType === ENFTType.ERC721 ? '' : (props.amount ?? '')
  const sign = transferDirection && signs[transferDirection]
  // The name of an NFT takes the symbol's place beside the amount, and an empty name gives way to
  // the symbol. The image above still gets the plain symbol.
  const token = { symbol: isNFT ? name || symbol : symbol, address: tokenAddress, isNative, networkId }
  return (
    <SignatureConfirmItem>
      {!hideLabel && <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>}
      <XStack alignItems="center" gap="$3">
        <Token
          size={isSmallSize ? 'sm' : 'lg'}
          tokenImageUri={image}
          symbol={symbol}
          tokenAddress={tokenAddress}
          isNative={isNative}
          isNFT={isNFT}
          networkId={networkId}
          showNetworkIcon={showNetwork}
        />
        <YStack flex={1}>
          {isLoading ? (
            <Skeleton.HeadingMd />
          ) : (
            <XStack
              alignItems="center"
              gap="$2"
              alignSelf="flex-start"
              maxWidth="100%"
              {...(onEdit && {
                role: 'button',
                'aria-label': `${formatMessage({ id: ETranslations.global_edit })}: ${writeTokenAmount({ amount, symbol: token.symbol, sign })}`,
                hitSlop: { top: 10, bottom: 10 },
              })}
              onPress={onEdit}
            >
              <TokenAmount
                size={isSmallSize ? '$bodyMdMedium' : '$headingMd'}
                amount={amount}
                token={token}
                sign={sign}
              />
              {onEdit && <Icon name="PencilOutline" size="$4.5" color="$iconSubdued" />}
            </XStack>
          )}
          {(itemId || isNFT) && (
            <SizableText size="$bodyMd" color="$textSubdued" wordBreak="break-all">
              {/* An NFT may be called "1,000 USDC". */}
              {itemId ? `#${itemId}` : `NFT ${NFTType ?? ''}`.trimEnd()}
            </SizableText>
          )}
          {showNetwork && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {network?.name}
            </SizableText>
          )}
        </YStack>
      </XStack>
    </SignatureConfirmItem>
  )
}
