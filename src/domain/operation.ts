/**
 * All operations of the app server: what each takes and answers, by method and path. The files in `operations/` fill it in, and the app
 * and the local server compile against it. An operation with several uses takes or answers one of several types.
 * What it answers is described as `readRecord` returns it.
 */
export interface Operations {}

export type OperationKey = keyof Operations
export type Taken<Key extends OperationKey> = Operations[Key] extends { takes: infer Data } ? Data : undefined
export type Answered<Key extends OperationKey> = Operations[Key] extends { answers: infer Answer } ? Answer : unknown

/** The paths of a method whose answers have this type. */
export type PathOf<Method extends string, Answer = unknown> = {
  [Key in OperationKey]: Key extends `${Method} ${infer Path}` ? Answered<Key> extends Answer ? Path : never : never
}[OperationKey]

/** Which page of a list is asked for, from 1. */
export interface PageAsked { pageNo: number; pageSize: number }

export interface PageResult<T> {
  records: T[]
  total: number
  pages: number
}

/** The record of a list, which the server may also send page by page. */
export type RecordIn<List> = List extends readonly (infer One)[] | PageResult<infer One> ? One : never
