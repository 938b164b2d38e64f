import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { platform } from '@platform/index'

/** Without it, a backup card is of no use here. */
export function useHasNfc(): boolean {
  const { result: state = 'unsupported' } = usePromiseResult(() => platform.nfc.state(), [])
  return state !== 'unsupported'
}
