/*
 * Tries out code loading on demand, by button or, if the stored switch is on, once when the
 * section mounts.
 */
import { useEffect } from 'react'
import { Button, SizableText, Switch, XStack } from '@components/index'
import { PartContainer } from './PartContainer'
import { useStorage } from './useStorage'

/**
 * The import runs inside the function, so the module is first fetched on a call. Later calls reuse
 * the loaded module but run `test` again.
 */
const run = async () => (await import('./asyncImportTest')).test()

export function AsyncImportTest() {
  const [isRunAtOnce, setIsRunAtOnce] = useStorage('developer_async_import_test')
  useEffect(() => {
    if (isRunAtOnce) void run()
    // oxlint-disable-next-line react/exhaustive-deps -- only for what was chosen before the tab was opened
  }, [])
  return (
    <PartContainer title="Code loaded on demand">
      <Button onPress={run}>Load and run</Button>
      <XStack alignItems="center" justifyContent="space-between" gap="$3">
        <SizableText flex={1}>Also when this tab opens</SizableText>
        <Switch
          size="small"
          aria-label="Also when this tab opens"
          value={isRunAtOnce}
          onChange={setIsRunAtOnce}
        />
      </XStack>
    </PartContainer>
  )
}
