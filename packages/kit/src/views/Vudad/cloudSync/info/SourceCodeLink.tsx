/*
 * Draws a row with a title and a description that opens its link outside the app when pressed, as
 * the icon hints.
 */
import { Icon } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { openUrlExternal } from '@shared/links/openUrl'

type SourceCodeLinkProps = { title: string; description: string; link: string }

export const SourceCodeLink = ({ title, description, link }: SourceCodeLinkProps) => (
  <ListItem role="button" title={title} subtitle={description} onPress={() => openUrlExternal(link)}>
    <Icon name="OpenOutline" size="$5" color="$iconSubdued" />
  </ListItem>
)
