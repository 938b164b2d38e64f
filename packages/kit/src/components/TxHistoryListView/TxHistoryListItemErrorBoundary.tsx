import { SizableText } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { ErrorBoundaryBase } from '../ErrorBoundary/ErrorBoundaryBase'

/** One entry that can't be drawn leaves the others as they are. */
export class TxHistoryListItemErrorBoundary extends ErrorBoundaryBase {
  override render() {
    const { error } = this.state
    if (error === undefined) return this.props.children
    return (
      <SizableText px="$5" py="$3" color="$textSubdued">
        {getErrorText(error)}
      </SizableText>
    )
  }
}
