/*
 * Gathers the building blocks of a card in one object, so callers write `Card.Container` or
 * `Card.Item` after a single import.
 */
import { Divider } from '@components/index'
import { InfoIcon } from '@kit/components/InfoIcon/InfoIcon'
import { CardContainer } from './CardContainer'
import { CardTitle } from './CardTitle'
import { DescriptionItem } from './DescriptionItem'
import { TokenValue } from './TokenValue'

/** What the dashboard's cards are made of. */
export const Card = {
  Container: CardContainer,
  Title: CardTitle,
  Item: DescriptionItem,
  Divider,
  InfoIcon,
  TokenValue,
}
export { CardTitle }
