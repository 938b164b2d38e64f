import { useMemo } from 'react'

type CollapseRequest = {
  hideWhenOpen?: boolean
  hideWhenCollapse?: boolean
  /** Of the wide layout's side bar. */
  isCollapsed?: boolean
}

/** Whether a button shows beside the side bar, which takes some of them over while it is open. */
export function useHeaderCollapseButtonVisibility(request: CollapseRequest) {
  const { hideWhenOpen = false, hideWhenCollapse = false, isCollapsed = false } = request
  const shouldHideWhenCollapse = hideWhenCollapse && isCollapsed
  const shouldHideWhenOpen = hideWhenOpen && !isCollapsed
  return useMemo(
    () => ({
      shouldHideWhenCollapse,
      shouldHideWhenOpen,
      shouldHide: shouldHideWhenCollapse || shouldHideWhenOpen,
    }),
    [shouldHideWhenCollapse, shouldHideWhenOpen],
  )
}
