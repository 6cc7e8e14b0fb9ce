import { choosePort, installPackages, run, stay } from './prepare.mjs'

await choosePort('npm start')
installPackages()
if (await run('vite', ['build', '--logLevel', 'warn'])) process.exit(1)
stay('tsx', ['server/main.ts'])
