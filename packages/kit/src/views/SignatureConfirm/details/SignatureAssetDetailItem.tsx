import { useIntl } from 'react-intl'
import { Icon, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ENFTType } from '@shared/enums/nftType'
import { ETransferDirection } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '../confirm/formatWholeAmount'
import { SignatureConfirmItem } from './SignatureConfirmItem'

export type SignatureAssetDetailItemProps = {
  label: string
  hideLabel?: boolean
  /** In token units, or a word. */
  amount?: string
  symbol?: string
  /** Of an NFT. */
  name?: string
  image?: string
  isNFT?: boolean
  NFTType?: ENFTType
  networkId?: string
  showNetwork?: boolean
  transferDirection?: ETransferDirection
  isSmallSize?: boolean
  isLoading?: boolean
  onEdit?: () => unknown
}

const signs = { [ETransferDirection.In]: '+', [ETransferDirection.Out]: '−' }

/** One asset with its whole amount. */
export function SignatureAssetDetailItem(props: SignatureAssetDetailItemProps) {
  const { label, hideLabel, symbol, name, image, isNFT = false, NFTType, networkId, ...look } = props
  const { showNetwork, transferDirection, isSmallSize, isLoading, onEdit } = look
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  // There is only one of each of these.
  const amount = NFTType === ENFTType.ERC721 ? undefined : props.amount
  const quantity =
    amount && `${transferDirection ? signs[transferDirection] : ''}${formatWholeAmount(amount)}`
  const text = isNFT ? [quantity, name || symbol] : [quantity, symbol]
  return (
    <SignatureConfirmItem>
      {!hideLabel && <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>}
      <XStack alignItems="center" gap="$3">
        <Token
          size={isSmallSize ? 'sm' : 'lg'}
          tokenImageUri={image}
          symbol={symbol}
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
                'aria-label': `${formatMessage({ id: ETranslations.global_edit })}: ${text.join(' ')}`,
                hitSlop: { top: 10, bottom: 10 },
              })}
              onPress={onEdit}
            >
              <SizableText
                size={isSmallSize ? '$bodyMdMedium' : '$headingMd'}
                wordBreak="break-word"
                fontVariant="tabular-nums"
                flexShrink={1}
              >
                {text.filter(Boolean).join(' ')}
              </SizableText>
              {onEdit && <Icon name="PencilOutline" size="$4.5" color="$iconSubdued" />}
            </XStack>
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
