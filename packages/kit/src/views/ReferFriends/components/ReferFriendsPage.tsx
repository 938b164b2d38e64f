import type { ReactNode } from 'react'
import { Page, SizableText, useIsModalPage, XStack } from '@components/index'
import { HeaderRow } from '@kit/components/TabPageHeader/HeaderRow'
import { BreadcrumbSection } from './BreadcrumbSection'
import { ReferFriendsPageContainer } from './ReferFriendsPageContainer'

type ReferFriendsPageProps = {
  title: string
  /** At the end of the header. */
  headerRight?: ReactNode
  /** The programme's first page: nothing of it lies above. */
  isFirst?: boolean
  /** `Page.Footer`, which stays in sight. */
  footer?: ReactNode
  /** False for a page whose list scrolls by itself. */
  scrollEnabled?: boolean
  /** Takes the room of wide windows. */
  fullPage?: boolean
  children: ReactNode
}

/** The frame of the programme's pages. Those opened by their address have a header of their own. */
export function ReferFriendsPage(props: ReferFriendsPageProps) {
  const { title, headerRight, isFirst = false, footer, scrollEnabled = true, fullPage, children } = props
  const isModalPage = useIsModalPage()
  return (
    <Page scrollEnabled={scrollEnabled} fullPage={fullPage}>
      <Page.Header title={title} headerRight={() => headerRight} />
      <Page.Body>
        <ReferFriendsPageContainer>
          {!isModalPage && (
            <HeaderRow>
              <SizableText role="heading" aria-level={1} size="$headingLg" flexShrink={1}>
                {title}
              </SizableText>
              <XStack>{headerRight}</XStack>
            </HeaderRow>
          )}
          {!isModalPage && !isFirst && <BreadcrumbSection secondItemLabel={title} />}
          {children}
        </ReferFriendsPageContainer>
      </Page.Body>
      {footer}
    </Page>
  )
}
