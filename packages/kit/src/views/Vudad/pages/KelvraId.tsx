/*
 * A scrolling page that puts KelvraIdPage inside MemberOnly; its title is fixed text, not a
 * translation.
 */
import { Page } from '@components/index'
import { KelvraIdPage } from '../account/KelvraIdPage'
import { MemberOnly } from '../account/MemberOnly'

export default function KelvraId() {
  return (
    <Page scrollEnabled>
      <Page.Header title="Kelvra ID" />
      <Page.Body pb="$5">
        <MemberOnly>
          <KelvraIdPage />
        </MemberOnly>
      </Page.Body>
    </Page>
  )
}
