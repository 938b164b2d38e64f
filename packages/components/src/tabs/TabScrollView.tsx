import { ListFrame, type ListFrameProps } from '../list/ListFrame'

/** The content of a tab that isn't a list. */
export const TabScrollView = (props: ListFrameProps) => <ListFrame {...props} />
