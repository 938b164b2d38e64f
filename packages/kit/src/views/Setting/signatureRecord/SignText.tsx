/*
 * Shows the record of signed messages. The signature service answers the query that
 * useGetSignatureSections builds, SignatureList draws the result, and each message becomes a
 * SignTextItem.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SignedMessage } from '@shared/types/signatureRecords'
import { SignatureList } from './SignatureList'
import { SignTextItem } from './SignTextItem'
import { useGetSignatureSections } from './useGetSignatureSections'

/**
 * Has no ties to the component's state, so it can live outside and stay the same function between
 * renders.
 */
const renderItem = ({ item }: { item: SignedMessage }) => <SignTextItem record={item} />

/** The messages that were signed. */
export function SignText() {
  const list = useGetSignatureSections((query) =>
    backgroundApiProxy.serviceSignature.getSignedMessages(query),
  )
  return (
    <SignatureList
      list={list}
      renderItem={renderItem}
      emptyTitle={ETranslations.settings_no_signed_text}
      emptyDescription={ETranslations.settings_no_signed_text_desc}
    />
  )
}
