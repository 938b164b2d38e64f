import type { ReactNode } from 'react'
import { Page, PageHeaderDivider, useSafeAreaInsets, XStack } from '@components/index'

/** In the place of the page's own header. */
export function TabPageHeaderContainer({ children }: { children: ReactNode }) {
  const { top } = useSafeAreaInsets()
  return (
    <>
      <Page.Header headerShown={false} />
      <XStack
        alignItems="center"
        justifyContent="space-between"
        gap="$3"
        px="$5"
        py="$3"
        style={{ marginTop: top }}
      >
        {children}
      </XStack>
      <PageHeaderDivider />
    </>
  )
}
