import { Fragment } from 'react'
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

/** Where two, three or four equal lines end. */
const lineEnds = [1 / 4, 1 / 3, 1 / 2, 2 / 3, 3 / 4, 1]

/** Longer texts are strangers': given as they are, they can't freeze the page. */
const longest = 200

/** Safari makes lines equal only where it is told that they may end, and reads each part by itself but for the role. */
function EqualLines({ text }: { text: string }) {
  const ends = lineEnds.map((share) => Math.ceil(share * text.length))
  return (
    <span role="text">
      {ends.map((end, at) => (
        <Fragment key={at}>
          {text.slice(ends[at - 1] ?? 0, end)}
          <wbr aria-hidden />
        </Fragment>
      ))}
    </span>
  )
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
      {shownAddress.length > longest ? shownAddress : <EqualLines text={shownAddress} />}
    </SizableText>
  )
}
