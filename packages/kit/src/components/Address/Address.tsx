import { SizableText, type SizableTextProps } from '@components/index'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { accountHelpers } from '@shared/accounts/accountHelpers'

type AddressProps = Omit<SizableTextProps, 'children'> & {
  address: string
  /** Writes the address as people of that network know it. */
  networkId?: string
  /** Only its ends, where there is a way to the whole. */
  isShort?: boolean
}

/** An address, which looks the same everywhere: whole, to be compared letter by letter, or short within a line. */
export function Address({ address, networkId = '', isShort = false, ...props }: AddressProps) {
  const shownAddress = useDisplayAddress({ networkId, address })
  return isShort ? (
    <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} {...props}>
      {accountHelpers.shortenAddress({ address: shownAddress })}
    </SizableText>
  ) : (
    <SizableText
      size="$bodyMd"
      fontFamily="$monoRegular"
      wordBreak="break-all"
      textWrap="balance"
      userSelect="text"
      flexShrink={1}
      {...props}
    >
      {shownAddress}
    </SizableText>
  )
}
