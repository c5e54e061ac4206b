import { parentPort, workerData } from 'node:worker_threads';
import { Drawn, type Job } from './job';

/** Performs a job with the file that is named like its `kind`. */
parentPort!.on('message', async (job: Job) => {
  const drawn = new Drawn(workerData.folder);
  const { draw } = await import(new URL(`${job.kind}.mjs`, import.meta.url).href);
  await draw(job, drawn);
  parentPort!.postMessage({ ...drawn });
});
