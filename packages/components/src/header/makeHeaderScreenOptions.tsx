import type { PageOptions } from '../navigation/PageOptions'
import { HeaderView } from './HeaderView'

/** The header part of a page's options. */
export const makeHeaderScreenOptions = ({
  isModelScreen = false,
}: { isModelScreen?: boolean } = {}): PageOptions => ({
  headerTitleAlign: 'left',
  header: (props) => <HeaderView {...props} isModelScreen={isModelScreen} />,
})
