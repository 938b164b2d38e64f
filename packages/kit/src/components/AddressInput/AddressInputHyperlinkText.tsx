import type { RefObject } from 'react'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import type { RecipientChooser } from './AddressInputContext'
import { useEditRecipient } from './useEditRecipient'

type AddressInputHyperlinkTextProps = {
  /** Of the app's own texts by its id, or any other as it stands. */
  text?: string
  /** What was entered. */
  refused: RefObject<string>
  networkId: string
  chooser: RefObject<RecipientChooser | null>
}

/** What is wrong with a recipient, with the way to allow it, or to choose whom it names. */
export function AddressInputHyperlinkText({
  text,
  refused,
  networkId,
  chooser,
}: AddressInputHyperlinkTextProps) {
  const editRecipient = useEditRecipient()
  const act = (action: string) => {
    if (action === 'to_address_book') chooser.current?.openAddressBook(refused.current)
    else if (action === 'to_accounts') chooser.current?.openAccounts()
    else editRecipient({ address: refused.current, networkId, isAllowListed: true })
  }
  return (
    <HyperlinkText
      size="$bodyMd"
      color="$textCritical"
      mt="$1.5"
      translationId={text}
      defaultMessage={text}
      onAction={act}
    />
  )
}
