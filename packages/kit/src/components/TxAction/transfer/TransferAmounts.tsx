import { YStack, type SizableTextProps } from '@components/index'
import { AssetItem } from './AssetItem'
import type { TransfersBlock } from './buildTransfersBlock'
import { identifyTransfer } from './identifyTransfer'

type TransferAmountsProps = Pick<SizableTextProps, 'size'> & {
  networkId: string
  hideValue?: boolean
  hasFailed?: boolean
  isCancelled?: boolean
  isShort?: boolean
  blocks: TransfersBlock[]
}

/** Every amount that moves, one beneath the other. */
export const TransferAmounts = ({ blocks, networkId, ...look }: TransferAmountsProps) => (
  <YStack gap="$2">
    {blocks.flatMap(({ target, transfersInfo, direction }) =>
      transfersInfo.map((transfer) => (
        <AssetItem
          key={`${direction}_${target}_${transfer.tokenIdOnNetwork}`}
          direction={direction}
          amount={transfer.isUncounted ? '' : transfer.amount}
          asset={{
            ...identifyTransfer(transfer, networkId),
            icon: transfer.icon,
            isNFT: transfer.isNFT,
          }}
          {...look}
        />
      )),
    )}
  </YStack>
)
