import type { RefObject } from 'react'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { useEditRecipient } from './useEditRecipient'

type AddressInputHyperlinkTextProps = {
  /** Of the app's own texts by its id, or any other as it stands. */
  text?: string
  address: RefObject<string>
  networkId: string
}

/** What is wrong with a recipient, with the way to allow it. */
export function AddressInputHyperlinkText({ text, address, networkId }: AddressInputHyperlinkTextProps) {
  const editRecipient = useEditRecipient()
  return (
    <HyperlinkText
      size="$bodyMd"
      color="$textCritical"
      mt="$1.5"
      translationId={text}
      defaultMessage={text}
      onAction={() => editRecipient({ address: address.current, networkId, isAllowListed: true })}
    />
  )
}
