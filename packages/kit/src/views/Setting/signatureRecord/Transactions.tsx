/*
 * Shows the signed transactions kept by the background signature service. The hook asks for
 * records according to the filter and the scrolling, SignatureList receives its result whole, and
 * each record becomes a card that opens its details when pressed.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SignedTransaction } from '@shared/types/signatureRecords'
import { SignatureCard } from './SignatureCard'
import { SignatureList } from './SignatureList'
import { showSignature } from './showSignature'
import { TransactionData } from './TransactionData'
import { useGetSignatureSections } from './useGetSignatureSections'

const TransactionItem = ({ record }: { record: SignedTransaction }) => (
  <SignatureCard record={record} onPress={() => showSignature(record)}>
    <TransactionData data={record.data} />
  </SignatureCard>
)

/**
 * Defined outside the component, so the list gets the same function on every render.
 */
const renderItem = ({ item }: { item: SignedTransaction }) => <TransactionItem record={item} />

/** The transactions that were signed. */
export function Transactions() {
  // The hook keeps the function of the first render, so this one must not close over values that
  // change later.
  const list = useGetSignatureSections((query) =>
    backgroundApiProxy.serviceSignature.getSignedTransactions(query),
  )
  return (
    <SignatureList
      list={list}
      renderItem={renderItem}
      emptyTitle={ETranslations.settings_no_signed_transactions}
      emptyDescription={ETranslations.settings_no_signed_transactions_desc}
    />
  )
}
