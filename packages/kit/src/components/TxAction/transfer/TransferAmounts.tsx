import { XStack, YStack, type SizableTextProps } from '@components/index'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '../../Token/Token'
import type { TransfersBlock } from './buildTransfersBlock'

type Look = Pick<SizableTextProps, 'size'> & { hideValue?: boolean }
type RowProps = Look & { transfer: DecodedTxTransferInfo; direction: EDecodedTxDirection }

function TransferAmount({ transfer, direction, size = '$bodyLgMedium', hideValue }: RowProps) {
  const { icon, isNFT, symbol, name, amount } = transfer
  const isSent = direction === EDecodedTxDirection.OUT
  return (
    <XStack alignItems="center" gap="$3">
      <Token size="md" tokenImageUri={icon} isNFT={isNFT} symbol={symbol} />
      <NumberSizeableTextWrapper
        size={size}
        flexShrink={1}
        color={isSent ? '$text' : '$textSuccess'}
        formatter="balance"
        formatterOptions={{ tokenSymbol: symbol || name, showPlusMinusSigns: true }}
        hideValue={hideValue}
      >
        {isSent ? `-${amount}` : amount}
      </NumberSizeableTextWrapper>
    </XStack>
  )
}

/** Every amount that moves, one beneath the other. */
export const TransferAmounts = ({ blocks, ...look }: Look & { blocks: TransfersBlock[] }) => (
  <YStack gap="$2">
    {blocks.flatMap(({ target, transfersInfo, direction }) =>
      transfersInfo.map((transfer) => (
        <TransferAmount
          key={`${direction}_${target}_${transfer.tokenIdOnNetwork}`}
          transfer={transfer}
          direction={direction}
          {...look}
        />
      )),
    )}
  </YStack>
)
