import { EDeviceType } from '@shared/enums/deviceType'
import { deviceColours, deviceShapes, type Plate } from './deviceShapes'
import { useSteps } from './useSteps'

/** What the device's screen shows: what its owner does there. */
export type DeviceScreen = 'pin' | 'passphrase' | 'confirm'

const ink = '#8fe0c8'
const stepMs = 450

const draw = ([x, y, width, height, rx]: Plate) => ({ x, y, width, height, rx })

function ScreenContent({ screen: [x, y, width, height], shows }: { screen: Plate; shows: DeviceScreen }) {
  const step = useSteps({ count: 6, stepMs })
  const [middleX, middleY] = [x + width / 2, y + height / 2]
  if (shows === 'confirm') {
    return (
      <path
        d={`M${middleX - 5} ${middleY}l3.6 3.8 6.6-7.6`}
        fill="none"
        stroke={ink}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
        opacity={step % 3 === 0 ? 0.35 : 1}
      />
    )
  }
  if (shows === 'pin') {
    return [0, 1, 2, 3].map((digit) => (
      <circle
        key={digit}
        cx={middleX - 6.75 + digit * 4.5}
        cy={middleY}
        r={1.5}
        fill={ink}
        opacity={digit < step ? 1 : 0.3}
      />
    ))
  }
  const typed = 2 + step * 2.4
  return (
    <>
      <rect x={middleX - 8.5} y={middleY - 3.5} width={17} height={7} rx={1.8} fill={ink} opacity={0.2} />
      <rect
        x={middleX - 6.5}
        y={middleY - 0.9}
        width={Math.min(typed, 13)}
        height={1.8}
        rx={0.9}
        fill={ink}
      />
    </>
  )
}

/** A device, as it looks everywhere. It fills its place. */
export function DeviceDrawing({
  deviceType = EDeviceType.Unknown,
  colour = deviceColours[0],
  shows,
}: {
  deviceType?: EDeviceType
  colour?: string
  shows?: DeviceScreen
}) {
  const { body, screen, keys } = deviceShapes[deviceType]
  const [x, y, width, height] = screen
  return (
    <svg aria-hidden viewBox="0 0 64 64" width="100%" height="100%" style={{ display: 'block' }}>
      <rect {...draw(body)} fill={colour} stroke="var(--borderStrong)" strokeWidth={0.75} />
      <rect {...draw(screen)} fill="#0e1513" />
      {keys.map((key) => (
        <rect key={key.join()} {...draw(key)} fill="#0e1513" opacity={0.35} />
      ))}
      {shows ? (
        <ScreenContent screen={screen} shows={shows} />
      ) : (
        <rect
          x={x + width / 2 - 5}
          y={y + height / 2 - 5}
          width={10}
          height={10}
          rx={3}
          fill={ink}
          opacity={0.7}
        />
      )}
    </svg>
  )
}
