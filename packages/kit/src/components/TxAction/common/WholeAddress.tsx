import { SizableText } from '@components/index'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'

/** An address as people know it, to be compared letter by letter. */
export const WholeAddress = (address: { address: string; networkId: string }) => (
  <SizableText size="$bodyMdMedium" flexShrink={1} wordBreak="break-all" userSelect="text">
    {useDisplayAddress(address)}
  </SizableText>
)
