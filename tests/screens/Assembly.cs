[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Kessar.Tests.Picture.Written]
