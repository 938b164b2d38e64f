/*
 * Draws a link that opens the address book's form for a recipient the sender has paid before. It
 * appears only when the query result passes all the conditions below, and the form then starts
 * with the address not allow-listed.
 */
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { useEditRecipient } from './useEditRecipient'

type SaveRecipientHintProps = { queryResult?: AddressQueryResult; networkId: string }

/** Offers to save somebody who was paid before, unless something speaks against them. */
export function SaveRecipientHint({ queryResult = {}, networkId }: SaveRecipientHintProps) {
  const isAllowListOn = useIsEnableTransferAllowList()
  const editRecipient = useEditRecipient()
  const { input, resolveAddress, isScam, lookAlike } = queryResult
  const { addressBookId, walletAccountId, addressInteractionStatus } = queryResult
  const isPaidBefore = addressInteractionStatus === EAddressInteractionStatus.INTERACTED
  // With the allow list on, the hint stays away for everybody, whether saved or not.
  const isKnown = isAllowListOn || addressBookId || walletAccountId
  // `input` is also missing from the default result, so nothing shows before a check has answered.
  if (!input || !isPaidBefore || isKnown || isScam || lookAlike) return null
  // For a name, `input` is the name itself, so the address found behind it is what gets saved.
  const address = resolveAddress ?? input
  return (
    <HyperlinkText
      size="$bodyMd"
      color="$textSubdued"
      translationId={ETranslations.send_transferred_address_add}
      onAction={() => editRecipient({ address, networkId, isAllowListed: false })}
    />
  )
}
