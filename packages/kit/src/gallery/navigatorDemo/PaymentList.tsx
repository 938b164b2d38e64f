/*
 * Draws one list of a thousand made-up payments on two pages, which differ only in the search bar
 * of the header. Both render PaymentList, which passes the refresh control from the demo hook on
 * to the ListView.
 */
import { useDemoRefresh } from '@components/gallery/useDemoRefresh'
import { ListView, Page, SizableText, XStack } from '@components/index'

const payments = Array.from({ length: 1000 }, (_, index) => index + 1)

/**
 * The amount is a tenth of the number with two decimals, so payment 25 shows 2.50 ETH and the last
 * one, 1000, shows 100.00 ETH.
 */
const Payment = ({ item }: { item: number }) => (
  <XStack px="$5" minHeight={48} alignItems="center" justifyContent="space-between">
    <SizableText size="$bodyLg">Payment {item}</SizableText>
    <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
      {(item / 10).toFixed(2)} ETH
    </SizableText>
  </XStack>
)

/** Fills the page. */
export function PaymentList() {
  const refreshControl = useDemoRefresh()
  return <ListView flex={1} data={payments} renderItem={Payment} refreshControl={refreshControl} />
}

export const PaymentListPage = () => (
  <Page>
    <Page.Body>
      <PaymentList />
    </Page.Body>
  </Page>
)

export const PaymentSearchPage = () => (
  <Page>
    <Page.Header headerSearchBarOptions={{ placeholder: 'Search payments' }} />
    <Page.Body>
      <PaymentList />
    </Page.Body>
  </Page>
)
