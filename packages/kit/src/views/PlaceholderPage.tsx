import { Page } from '@components/index'

/** Holds a route's place until its page is built. */
export const PlaceholderPage = ({ title }: { title: string }) => (
  <Page>
    <Page.Header title={title} headerShown />
    <Page.Body />
  </Page>
)
