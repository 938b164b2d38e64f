export { EarnStoreMirror as EarnProviderMirror } from '@kit/states/jotai/contexts/earn'
