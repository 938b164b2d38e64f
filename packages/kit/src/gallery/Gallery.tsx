import { Page } from '@components/index'
export default function Gallery() {
  return (
    <Page>
      <Page.Body />
    </Page>
  )
}
