import { installPackages, run, stay } from './prepare.mjs'

installPackages()
if (await run('vite', ['build', '--logLevel', 'warn'])) process.exit(1)
stay('tsx', ['server/main.ts'])
