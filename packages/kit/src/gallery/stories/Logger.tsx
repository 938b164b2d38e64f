import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Checkbox, Input, SizableText, YStack } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { collectLogDigest } from '@kit/utils/logs/collectLogDigest'
import { exportLogs } from '@kit/utils/logs/exportLogs'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createPerf } from '@shared/helpers/createPerf'
import { EPerformanceTimerLogNames } from '@shared/helpers/EPerformanceTimerLogNames'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { defaultLoggerConfig } from '@shared/logger/defaultLoggerConfig'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { DemoButton } from '../DemoButton'

type LoggerConfig = Awaited<ReturnType<typeof defaultLoggerConfig.getSavedLoggerConfig>>

function writeLines() {
  const { math } = defaultLogger.demo
  math.sum(5, 8)
  math.obj({ hello: 1 }, { world: 3 })
  math.arr(5, 8)
  math.logSensitiveMessage(1, 2)
}

async function timeSteps() {
  const perf = createPerf({ name: EPerformanceTimerLogNames.allNetwork__TokenListView })
  perf.markStart('a step')
  await wait(200)
  perf.markEnd('a step')
  perf.done()
}

function ScopeCheckbox({
  name,
  scenes,
  onChange,
}: {
  name: string
  scenes: Record<string, boolean>
  onChange: (scenes: Record<string, boolean>) => void
}) {
  const flags = Object.values(scenes)
  const isMixed = flags.includes(true) && flags.includes(false)
  return (
    <Checkbox
      label={name}
      value={isMixed ? 'indeterminate' : flags.includes(true)}
      onChange={(isOn) => onChange(Object.fromEntries(Object.keys(scenes).map((scene) => [scene, isOn])))}
    />
  )
}

/** What the console shows while one develops. */
function ConsoleSettings({ saved }: { saved: LoggerConfig }) {
  const [config, setConfig] = useState(saved)
  const change = (part: Partial<LoggerConfig>) => {
    const next = { ...config, ...part }
    setConfig(next)
    defaultLoggerConfig.saveLoggerConfig(next)
  }
  return (
    <YStack gap="$1">
      <Checkbox
        label="Colours"
        value={config.colorfulLog}
        onChange={(colorfulLog) => change({ colorfulLog })}
      />
      <Input
        aria-label="Mark what takes longer, in milliseconds"
        placeholder="Mark what takes longer, in milliseconds"
        inputMode="numeric"
        value={config.highlightDurationGt}
        onChange={(highlightDurationGt) => change({ highlightDurationGt })}
      />
      {Object.entries(config.enabled).map(([name, scenes]) => (
        <ScopeCheckbox
          key={name}
          name={name}
          scenes={scenes}
          onChange={(next) => change({ enabled: { ...config.enabled, [name]: next } })}
        />
      ))}
    </YStack>
  )
}

function LoggerDemo() {
  const [progress, setProgress] = useState('')
  useAppEvent(EAppEventBusNames.ClientLogUploadProgress, ({ stage, progressPercent }) =>
    setProgress(`${stage}: ${progressPercent}%`),
  )
  const { result: saved } = usePromiseResult(() => defaultLoggerConfig.getSavedLoggerConfig(), [])
  return (
    <YStack gap="$4">
      <DemoButton title="Write lines" run={writeLines} />
      <DemoButton title="Time a step, in the console" run={timeSteps} />
      <DemoButton title="exportLogs" run={() => exportLogs()} />
      <DemoButton title="collectLogDigest" run={() => collectLogDigest()} />
      {progress !== '' && <SizableText>{progress}</SizableText>}
      <SizableText size="$bodySm" color="$textSubdued">
        Logs can’t be uploaded: no server takes them. Version {platformEnv.version}
      </SizableText>
      {saved && <ConsoleSettings saved={saved} />}
    </YStack>
  )
}

export default function LoggerGallery() {
  return (
    <Layout
      componentName="Logger"
      getFilePath={() => 'packages/kit/src/gallery/stories/Logger.tsx'}
      elements={[{ title: 'Logger', element: LoggerDemo }]}
    />
  )
}
