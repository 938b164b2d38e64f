export * from './DeviceToken'
