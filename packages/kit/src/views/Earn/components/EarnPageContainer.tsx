import type { ReactNode } from 'react'
import {
  Breadcrumb,
  NavBackButton,
  Page,
  ScrollView,
  SizableText,
  useIsModalPage,
  useMedia,
  XStack,
  YStack,
  type BreadcrumbProps,
  type ScrollViewProps,
} from '@components/index'
import { HeaderRow } from '@kit/components/TabPageHeader/HeaderRow'
import { EARN_PAGE_MAX_WIDTH } from '../earnLayout'

type EarnPageContainerProps = Pick<ScrollViewProps, 'refreshControl'> & {
  title: string
  /** Before the title. */
  picture?: ReactNode
  /** Wide windows show the way to the page. */
  breadcrumbProps?: BreadcrumbProps
  /** At the end of the header. */
  headerRight?: ReactNode
  /** `Page.Footer`, which stays in sight. */
  footer?: ReactNode
  children: ReactNode
}

/** The frame of the earn tab's pages, with a header of their own. */
export function EarnPageContainer(props: EarnPageContainerProps) {
  const { title, picture, breadcrumbProps, headerRight, footer, refreshControl, children } = props
  const { gtMd } = useMedia()
  // Over other pages, Back leads to them.
  const isModalPage = useIsModalPage()
  return (
    <Page fullPage>
      <Page.Header title={title} headerShown={false} />
      <HeaderRow>
        <NavBackButton />
        <XStack flex={1} minWidth={0} alignItems="center" gap="$2.5">
          {picture}
          <SizableText role="heading" aria-level={1} size="$headingLg" numberOfLines={1} flexShrink={1}>
            {title}
          </SizableText>
        </XStack>
        {headerRight}
      </HeaderRow>
      <ScrollView flex={1} refreshControl={refreshControl}>
        <YStack width="100%" maxWidth={EARN_PAGE_MAX_WIDTH} alignSelf="center" pb="$8">
          {gtMd && !isModalPage && breadcrumbProps && (
            <Breadcrumb px="$5" pt="$2" pb="$4" {...breadcrumbProps} />
          )}
          {children}
        </YStack>
      </ScrollView>
      {footer}
    </Page>
  )
}
