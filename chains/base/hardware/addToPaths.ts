import type { HardwareSdkMethod } from '../types'

export type DevicePath = { path: string; showOnKelvra: boolean }

/** For a chain whose device has to know more than the path of what it is asked for. */
export const addToPaths =
  <Options, Answer>(
    ask: HardwareSdkMethod<{ bundle: (DevicePath & Options)[] }, Answer>,
    options: Options,
  ): HardwareSdkMethod<{ bundle: DevicePath[] }, Answer> =>
  (connectId, deviceId, question) =>
    ask(connectId, deviceId, {
      ...question,
      bundle: question.bundle.map((item) => ({ ...item, ...options })),
    })
